import type { RecordCallbacks } from './calls'

type Forms<Type> = { readonly [Name in keyof Type]?: (value: number) => number }

/** Changes the record itself. A member that holds no number stays as it is. */
export function convert<Type extends object>(record: Type, forms: Forms<Type>): void {
  for (const name of Object.keys(forms) as (keyof Type)[]) {
    const value = record[name]
    if (typeof value === 'number') record[name] = forms[name]!(value) as Type[keyof Type]
  }
}

/** Passes a record on only after it was changed. */
export const changed = <Type>(
  [success, failure]: RecordCallbacks<Type>,
  change: (record: Type) => void,
): RecordCallbacks<Type> => [
  (record) => {
    if (record !== null) change(record)
    success(record)
  },
  failure,
]
