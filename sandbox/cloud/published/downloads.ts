import { readUser } from '@sandbox/cloud/admit'
import { Reply, type CloudRequest, type Slice } from '@sandbox/cloud/resource'
import { catalogue } from '@sandbox/watch/catalogue'
import { buildFirmwareFile } from '@sandbox/watch/firmwareFile'
import { Chance } from '@sandbox/watch/life/Chance'

/** What goes on to the watch as it comes. */
export const downloads: Slice = {
  schema: '',
  resources: {
    'GET /1/halcyx/agps/': (request) => {
      readUser(request)
      return file(makeBytes(8 * 1024, request.now.ordinal))
    },
    'GET /dsc/du/01/DriverUpdateInfo': describeFirmware,
    'GET /dsc/firmware.bin': () => file(makeFirmware()),
  },
}

const file = (bytes: Uint8Array): Reply => new Reply(bytes, { 'Content-Type': 'application/octet-stream' })

/** Above every version with which a watch leaves the factory. */
const version = '2.00'

/** One version for every model, whatever brings it to the watch. */
function describeFirmware({ address }: CloudRequest): Reply {
  const size = makeFirmware().length
  const families = [...new Set(catalogue.map(({ name }) => familyOf(name)))]
  const sections = families.flatMap((family) =>
    ['iOS', 'Android', 'Uploader'].map((system) =>
      [
        `[${family} ${system} Series;${system}]`,
        `DriverVersion=${version}`,
        `DriverLocation=${address}/dsc/firmware.bin`,
        `DriverSize=${size}`,
      ].join('\r\n'),
    ),
  )
  return new Reply(sections.join('\r\n\r\n'), { 'Content-Type': 'text/plain; charset=utf-8' })
}

/** Three models stand under one name. */
const familyOf = (name: string): string => (/^RK-[456]00$/.test(name) ? 'RK-600/500/400' : name)

const makeFirmware = (): Uint8Array =>
  buildFirmwareFile({ image: makeBytes(96 * 1024, 1), resource: makeBytes(32 * 1024, 2), resourceVersion: 'R2.00.00' })

/** Any bytes serve, as long as they are the same each time. */
function makeBytes(size: number, seed: number): Uint8Array {
  const chance = new Chance(seed)
  return Uint8Array.from({ length: size }, () => chance.whole(0, 255))
}
