/*
 * Registers the services of pairing in the registry, each class under the name by which others ask
 * for it. It holds no logic of its own: what happens during pairing, and in which order, is up to
 * the classes. The default export is what another module would list among its needs.
 */
import { defineModule } from '@/base/registry'
import { GattServerCheckerServiceImplement } from './GattServerCheckerServiceImplement'
import { PairingConnectUseCaseServiceImplement } from './PairingConnectUseCaseServiceImplement'
import { PairingInitializeSubUseCaseServiceImplement } from './PairingInitializeSubUseCaseServiceImplement'
import { PairingInitializeUseCaseServiceImplement } from './PairingInitializeUseCaseServiceImplement'
import { PairingProcedureUseCaseServiceImplement } from './PairingProcedureUseCaseServiceImplement'
import { PairingSelectDeviceUseCaseServiceImplement } from './PairingSelectDeviceUseCaseServiceImplement'
import { PairingSelectModelUseCaseServiceImplement } from './PairingSelectModelUseCaseServiceImplement'
import { PairingSharedServiceImplement } from './PairingSharedServiceImplement'
import { PairingSupportUseCaseServiceImplement } from './PairingSupportUseCaseServiceImplement'
import { PairingUseCaseServiceImplement } from './PairingUseCaseServiceImplement'

/**
 * The keys are names to be matched to the letter, and their case is mixed: the first seven start
 * with a capital, the last three with a small letter. Whoever renames one must change the places
 * that ask for it too.
 */
export default defineModule('app.domain.usecase.pairing', {
  services: {
    PairingSharedService: PairingSharedServiceImplement,
    PairingUseCaseService: PairingUseCaseServiceImplement,
    PairingSelectModelUseCaseService: PairingSelectModelUseCaseServiceImplement,
    PairingProcedureUseCaseService: PairingProcedureUseCaseServiceImplement,
    PairingSelectDeviceUseCaseService: PairingSelectDeviceUseCaseServiceImplement,
    PairingConnectUseCaseService: PairingConnectUseCaseServiceImplement,
    PairingSupportUseCaseService: PairingSupportUseCaseServiceImplement,
    pairingInitializeUseCaseService: PairingInitializeUseCaseServiceImplement,
    pairingInitializeSubUseCaseService: PairingInitializeSubUseCaseServiceImplement,
    gattServerCheckerService: GattServerCheckerServiceImplement,
  },
})
