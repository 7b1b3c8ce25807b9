export type Id = number | string

/**
 * A path below the base address: path`/business/fee/${id}`. What is put in stays one value, whatever it holds;
 * the commas between several ids reach the server as they are.
 */
export const path = (literal: TemplateStringsArray, ...values: Id[]) =>
  String.raw({ raw: literal }, ...values.map(encodePart))

const encodePart = (value: Id) =>
  encodeURIComponent(value)
    .replaceAll('%2C', ',')
    // Against path traversal: dots alone would lead up the path, encoded once as well.
    .replace(/^\.\.?$/, (dots) => dots.replaceAll('.', '%252E'))

/** The address of a stored file, fit to stand in a list of addresses that is joined with ",". */
export const listable = (address: string) => address.replaceAll(',', '%2C')
