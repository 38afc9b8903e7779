/*
 * Connects a body input's controller to the props of its component and keeps it in step with them.
 */
import type { UnitSystem } from '@/domain/entity/constant/settings'
import { onChanged, useController } from '@/ui/shared/useController'
import type { BodyInputBindings, BodyInputController } from './BodyInputController'

export interface BodyInputProps {
  /** Set once by the page; what is entered comes back through `outAction` alone. */
  in: number | null
  unitSystem: UnitSystem
  outAction: (value: number | null) => void
  /** For `v-model:validate-result`. */
  validateResult?: string | null
}

export function useBodyInput<Controller extends BodyInputController>(
  Class: new (bindings: BodyInputBindings) => Controller,
  props: BodyInputProps,
  showResult: (message: string | null) => void,
): Controller {
  // Getters instead of copied values let the controller see the props as they are at each reading.
  const vm = useController(Class, {
    get in() {
      return props.in
    },
    get unitSystem() {
      return props.unitSystem
    },
    outAction: (value) => props.outAction(value),
    showResult,
  })
  // This also acts once right away, even for null, so the fields and the message are set before
  // the first drawing.
  onChanged(
    () => props.in,
    () => vm.inChanged(),
  )
  onChanged(
    () => props.unitSystem,
    () => vm.unitSystemChanged(),
  )
  return vm
}
