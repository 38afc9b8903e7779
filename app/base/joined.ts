/**
 * A class together with its operations, which stand family by family in files of their own:
 * `class Web extends joined(WebFrame, operationsOf)`. A new family is one more line in `operationsOf`.
 */
export function joined<Given extends unknown[], Frame extends object, Operations extends object>(
  FrameClass: new (...given: Given) => Frame,
  operationsOf: (frame: Frame) => Operations,
): new (...given: Given) => Frame & Readonly<Operations> {
  const Base = FrameClass as unknown as new (...given: unknown[]) => object
  return class extends Base {
    constructor(...given: unknown[]) {
      super(...given)
      Object.assign(this, operationsOf(this as unknown as Frame))
    }
  } as never
}
