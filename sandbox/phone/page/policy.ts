/** What a page's policy forbids stays away without a sound; here it is an error that nobody can miss. */
addEventListener('securitypolicyviolation', ({ effectiveDirective, blockedURI }) => {
  throw new Error(`The page’s policy forbids this ${effectiveDirective}: ${blockedURI}`)
})
