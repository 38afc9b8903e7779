import { readOrder, readPage } from '@sandbox/cloud/asked'
import type { Slice } from '@sandbox/cloud/resource'

/**
 * A health insurer's programmes that the user takes part in. Their states: 10 before the guidance, 20 under way,
 * 30 paused, 40 left early, 50 finished.
 */
export const supervision: Slice = {
  schema: 'CREATE TABLE supervision (user TEXT NOT NULL, program_state_code INTEGER NOT NULL, end_date TEXT NOT NULL);',
  resources: {
    'GET /1/wellness/users/{user}/supervising/'(request) {
      const programmes = request.database
        .prepare(
          `SELECT program_state_code, end_date FROM supervision WHERE user = ?
          ORDER BY end_date ${readOrder(request)} LIMIT ? OFFSET ?`,
        )
        .all(request.path.user, ...readPage(request))
      return { total: programmes.length, items: programmes }
    },
  },
}
