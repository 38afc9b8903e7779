/** Somebody with a browser, as far as the account pages need one. */
export class Visitor {
  private cookie = ''
  private page = ''
  private at = ''

  /** Opens a page, or sends the form on the one that is open; gives where the answer leads, or its text. */
  async open(address: string, form?: Readonly<Record<string, string>>): Promise<string> {
    const body = form && new URLSearchParams({ proof: this.proof, ...form })
    const headers = { cookie: this.cookie }
    const answer = await fetch(address, { method: form ? 'POST' : 'GET', headers, body, redirect: 'manual' })
    this.cookie = answer.headers.get('set-cookie')?.split(';')[0] ?? this.cookie
    this.at = address
    this.page = await answer.text()
    return answer.headers.get('location') ?? this.page
  }

  send(form: Readonly<Record<string, string>>): Promise<string> {
    return this.open(this.at, form)
  }

  /** The address behind a link or button of the open page. */
  linkTo(path: string): string {
    const links = [...this.page.matchAll(/href="([^"]+)"/g)].map(([, link]) => link.replaceAll('&amp;', '&'))
    return links.find((link) => link.includes(path))!
  }

  private get proof(): string {
    return /name="proof" value="([^"]+)"/.exec(this.page)?.[1] ?? ''
  }
}
