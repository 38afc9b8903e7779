import { IANAZone, SystemZone } from 'luxon'
import { onTestFinished, vi } from 'vitest'

/** Until the test ends the phone is where clocks are changed twice a year. */
export function moveToNewYork(): IANAZone {
  const zone = IANAZone.create('America/New_York') as IANAZone<true>
  const phone = vi.spyOn(SystemZone, 'instance', 'get').mockReturnValue(zone)
  onTestFinished(() => phone.mockRestore())
  return zone
}
