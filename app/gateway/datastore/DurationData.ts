/** From one day to another, both included. */
export class DurationData {
  from!: string
  to!: string
}
