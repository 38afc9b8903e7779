/*
 * Keeps news in a table that is created with its first entry, and hands it out page by page as an
 * object with `items`.
 */
import { readPage } from './asked'
import type { CloudRequest, Slice } from './resource'

export const news: Slice = {
  schema: `
    CREATE TABLE news (
      id INTEGER PRIMARY KEY, title TEXT, content TEXT, url TEXT, importance INTEGER, type INTEGER, publication_date TEXT
    );
    INSERT INTO news VALUES
      (1, 'Welcome to Orvanta', 'Your runs, rides and swims now stand side by side.', '', 0, 0, '2026-12-01T09:00:00Z');
  `,
  resources: { 'GET /1/halcyx/news/': findNews },
}

/** What the service publishes for everybody, the newest first. */
function findNews(request: CloudRequest) {
  // The dates are texts in one ISO form, so sorting them as text sorts them by time. `readPage`
  // has to give the limit before the offset.
  const items = request.database
    .prepare('SELECT * FROM news ORDER BY publication_date DESC LIMIT ? OFFSET ?')
    .all(...readPage(request))
  return { items }
}
