/*
 * Checks firmware updates through the device manager against a simulated watch. One well-formed
 * file is built, then damaged in single places to show that the manager refuses it before the
 * watch is asked. The other test breaks the transfer itself and follows version and progress.
 */
import { expect, test, vi } from 'vitest'
import { DeviceComponentErrorCode as Code } from '@/domain/entity/error/DeviceComponentServiceError'
import { buildFirmwareFile } from '@sandbox/watch/firmwareFile'
import { withWatch } from '@sandbox/watch/withWatch'

const { its, watch, ask, pair, fault, asked } = withWatch()

/**
 * A failure carries the database's error first, here null, and the device's second.
 */
const failure = (errorCode: number) => [null, expect.objectContaining({ errorCode })]
const parts = {
  image: new Uint8Array(1000).fill(1),
  resource: new Uint8Array(3000).fill(2),
  resourceVersion: 'R0000001',
}
const file = buildFirmwareFile(parts)
/**
 * The copy gives a buffer that holds exactly these bytes, even when `bytes` is a view into a
 * larger one.
 */
const write = (bytes: Uint8Array, version: string | null = '1.10', progress = vi.fn()) =>
  ask((...callbacks) => watch.manager.updateFirmware(version, new Uint8Array(bytes).buffer, progress, ...callbacks))
/** Where the items begin: image, checksum, version of the resource, resource, checksum. */
const [image, checksum, version, resource, resourceChecksum] = [8, 1024, 1042, 1066, 4082]

/**
 * An item starts with its size, little-endian, and its kind follows four bytes later. The size
 * counts the 16 bytes of header: 16 and 1000 for the image lead from 8 to 1024.
 */
function changed(at: number, size: number): Uint8Array {
  const bytes = file.slice()
  new DataView(bytes.buffer).setUint32(at, size, true)
  return bytes
}

test.each([
  ['is empty', new Uint8Array(0)],
  ['ends in its header', file.slice(0, 12)],
  ['was cut off', file.slice(0, -1)],
  ['has an item without size', changed(checksum, 0)],
  ['has an item smaller than its own header', changed(version, 15)],
  ['has an item that reaches beyond the end', changed(resource, 0xffffffff)],
  ['has a checksum of one byte', changed(resourceChecksum, 17)],
  ['has an item that nobody knows', changed(image + 4, 7)],
  ['holds nothing to write', buildFirmwareFile({ ...parts, image: new Uint8Array(0), resource: new Uint8Array(0) })],
])('a firmware file that %s never reaches the watch', async (_, bytes) => {
  await pair('N-450')
  await expect(write(bytes)).rejects.toEqual(failure(Code.COMMAND_FIRMWARE_PARSE_ERROR))
  await expect(write(file, null)).rejects.toEqual(failure(Code.COMMAND_FIRMWARE_PARSE_ERROR))
  expect(asked('updateFirmware')).toEqual([])
})

test('a write that breaks leaves the old version running; the next one begins anew and ends at 100', async () => {
  await pair('N-450')
  const { firmware } = its.phone.watches.chosen.watch
  // Image and resource make 4000 bytes, so each attempt fails one byte before the end. Three
  // faults use up the retries, while the single one below is outlived.
  fault({ action: 'updateFirmware', times: 3, after: { bytes: 3999 }, effect: { fail: 3102 } })
  await expect(write(file)).rejects.toEqual(failure(Code.COMMAND_TIMEOUT_ERROR))
  expect(firmware.version).toBe('0.94')
  fault({ action: 'updateFirmware', after: { bytes: 600 }, effect: { fail: 3102 } })
  const progress = vi.fn()
  // Stray bytes at the end do no harm.
  await write(Uint8Array.from([...file, 1, 0, 0, 0, 1, 0, 0]), '1.10', progress)
  expect(firmware.version).toBe('1.10')
  // Percentages of 4000 bytes in steps of 512, rounded down: 512 gives 12, 1024 gives 25. The
  // first 12 belongs to the attempt that broke at 600 bytes, the second to the new start.
  expect(progress.mock.calls.flat()).toEqual([12, 12, 25, 38, 51, 64, 76, 89, 100])
})
