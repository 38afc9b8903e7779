/** Has an account on the local servers from the start, and a year of training behind her. */
export const somebody = { mailAddress: 'emi@orvanta.example', password: 'round-the-lake' } as const
