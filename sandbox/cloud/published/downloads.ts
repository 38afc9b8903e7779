import { catalogue, type Model } from '@sandbox/watch/catalogue'
import { buildFirmwareFile } from '@sandbox/watch/firmwareFile'
import { Chance } from '@sandbox/watch/life/Chance'
import { readUser } from '../admit'
import { Refusal } from '../Refusal'
import { Reply, type CloudRequest, type Slice } from '../resource'

/** One stands for watches that nobody knows. */
const models = catalogue.filter(({ name }) => name !== 'Unknown model')

/** What goes on to the watch as it comes. */
export const downloads: Slice = {
  schema: '',
  resources: {
    'GET /1/halcyx/agps/': (request) => {
      readUser(request)
      return file(makeBytes(8 * 1024, request.now.ordinal))
    },
    'GET /dsc/du/01/DriverUpdateInfo': describeFirmware,
    'GET /dsc/firmware/{name}.bin': ({ path }) => {
      const model = models.find(({ name }) => name === path.name)
      return model ? file(firmwareOf(model)) : new Refusal(404, 'not_found')
    },
  },
}

const file = (bytes: Uint8Array): Reply => new Reply(bytes, { 'Content-Type': 'application/octet-stream' })

/** The next version of every model, for whatever brings it to the watch. */
function describeFirmware({ address }: CloudRequest): Reply {
  // All files are of one size, and making one takes a moment.
  const size = firmwareOf(models[0]).length
  const sections = models.flatMap((model) =>
    ['iOS', 'Android', 'Uploader'].map((system) =>
      [
        `[${familyOf(model)} ${system} Series;${system}]`,
        `DriverVersion=${nextVersion(model)}`,
        `DriverLocation=${address}/dsc/firmware/${model.name}.bin`,
        `DriverSize=${size}`,
      ].join('\r\n'),
    ),
  )
  return new Reply(sections.join('\r\n\r\n'), { 'Content-Type': 'text/plain; charset=utf-8' })
}

/** Three models take the same firmware. */
const familyOf = ({ name }: Model): string => (/^RK-[456]00$/.test(name) ? 'RK-600/500/400' : name)

const nextVersion = ({ firmwareVersion }: Model): string => (Number(firmwareVersion) + 0.1).toFixed(2)

const firmwareOf = (model: Model): Uint8Array =>
  buildFirmwareFile({
    image: makeBytes(96 * 1024, 1),
    resource: makeBytes(32 * 1024, 2),
    resourceVersion: `R${nextVersion(model)}`.padEnd(8, '0'),
  })

/** Any bytes serve, as long as they are the same each time. */
function makeBytes(size: number, seed: number): Uint8Array {
  const chance = new Chance(seed)
  return Uint8Array.from({ length: size }, () => chance.whole(0, 255))
}
