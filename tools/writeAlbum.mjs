/*
 * Turns sights, each with a station, language, width, flaws and pictures, into an index.html and a
 * list of text lines. Sights are grouped by station, then the flaws within a station by their
 * text; the page's table and the returned lines share these findings. The folder must already
 * exist, as writing doesn't create it.
 */
import { writeFileSync } from 'node:fs'

/**
 * A double quote becomes &#34;, so the result fits text and double-quoted attributes alike.
 */
const escape = (text) => text.replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`)
/**
 * A Map keeps its keys in order of first appearance, so stations and flaws follow the input.
 */
const group = (items, keyOf) => {
  const groups = new Map()
  for (const item of items) groups.set(keyOf(item), [...(groups.get(keyOf(item)) ?? []), item])
  return groups
}

/** Puts all pictures on one page, what is wrong first. Answers the findings, the same one only once for each station. */
export function writeAlbum(folder, sights) {
  const stations = [...group(sights, ({ station }) => station)]
  // A station without flaws adds no finding but still gets its pictures on the page.
  const findings = stations.flatMap(([station, seen]) => {
    const all = seen.flatMap(({ flaws, language, width }) =>
      flaws.map((flaw) => ({ flaw, where: `${language} ${width}` })),
    )
    // "cut off" seen at "de 320" and "en 320" becomes one finding, where "de 320, en 320".
    return [...group(all, ({ flaw }) => flaw)].map(([flaw, places]) => ({
      station,
      flaw,
      where: places.map(({ where }) => where).join(', '),
    }))
  })
  writeFileSync(
    `${folder}/index.html`,
    `<!doctype html>
<meta charset="utf-8">
<title>Orvanta’s screens</title>
<style>
  body { margin: 24px; background: #dfe6e5; color: #14292d; font: 15px/22px system-ui, sans-serif }
  h2 { margin: 32px 0 8px; font-size: 17px }
  section { display: flex; gap: 12px; overflow-x: auto; align-items: start }
  figure { margin: 0 } img { display: block; height: 560px } figcaption { color: #516467 }
  td { padding-right: 24px; vertical-align: top } .bad { color: #c4314b }
</style>
<h1>Orvanta’s screens</h1>
<table>${findings
      .map(
        ({ station, flaw, where }) =>
          `<tr><td><a href="#${escape(station)}">${escape(station)}</a><td>${escape(where)}<td class="bad">${escape(flaw)}`,
      )
      .join('\n')}</table>
${stations
  .map(
    ([station, seen]) => `<h2 id="${escape(station)}">${escape(station)}</h2>
<section>${seen
      .flatMap(({ pictures, language, width }) =>
        pictures.map(
          (file) =>
            `<figure><a href="${file}"><img src="${file}" loading="lazy" alt=""></a><figcaption>${language} ${width}</figcaption></figure>`,
        ),
      )
      .join('')}</section>`,
  )
  .join('\n')}
`,
  )
  return findings.map(({ station, flaw, where }) => `${station} (${where}): ${flaw}`)
}
