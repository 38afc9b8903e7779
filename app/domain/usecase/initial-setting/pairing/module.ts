/*
 * Ties the names of the pairing services to the classes behind them, so that the registry can hand
 * them out to whoever asks by name.
 */
import { defineModule } from '@/base/registry'
import { CacheDataStroeServiceImplement } from '@/domain/usecase/shared/connection/CacheDataStroeServiceImplement'
import { GattServerCheckerServiceImplement } from './GattServerCheckerServiceImplement'
import { PairingConnectUseCaseServiceImplement } from './PairingConnectUseCaseServiceImplement'
import { PairingInitializeSubUseCaseServiceImplement } from './PairingInitializeSubUseCaseServiceImplement'
import { PairingInitializeUseCaseServiceImplement } from './PairingInitializeUseCaseServiceImplement'
import { PairingProcedureUseCaseServiceImplement } from './PairingProcedureUseCaseServiceImplement'
import { PairingSelectDeviceUseCaseServiceImplement } from './PairingSelectDeviceUseCaseServiceImplement'
import { PairingSelectModelUseCaseServiceImplement } from './PairingSelectModelUseCaseServiceImplement'
import { PairingSupportUseCaseServiceImplement } from './PairingSupportUseCaseServiceImplement'
import { PairingUseCaseServiceImplement } from './PairingUseCaseServiceImplement'

/**
 * Each key is the exact text that other code must use with the registry, whether in an inject list
 * or in a call to get. Upper and lower case count: both initialize services and
 * gattServerCheckerService begin with a small letter, the others with a capital. A key that is
 * changed here, even only in its spelling as with CacheDataStroeService, has to change wherever it
 * is asked for. That last class comes from the shared connection folder, the others from this one.
 */
export default defineModule('app.domain.usecase.initial-setting.pairing', {
  services: {
    PairingUseCaseService: PairingUseCaseServiceImplement,
    PairingSelectModelUseCaseService: PairingSelectModelUseCaseServiceImplement,
    PairingProcedureUseCaseService: PairingProcedureUseCaseServiceImplement,
    PairingSelectDeviceUseCaseService: PairingSelectDeviceUseCaseServiceImplement,
    PairingConnectUseCaseService: PairingConnectUseCaseServiceImplement,
    PairingSupportUseCaseService: PairingSupportUseCaseServiceImplement,
    pairingInitializeUseCaseService: PairingInitializeUseCaseServiceImplement,
    pairingInitializeSubUseCaseService: PairingInitializeSubUseCaseServiceImplement,
    gattServerCheckerService: GattServerCheckerServiceImplement,
    CacheDataStroeService: CacheDataStroeServiceImplement,
  },
})
