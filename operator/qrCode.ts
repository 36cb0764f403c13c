import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { prepareZXingModule, writeBarcode } from 'zxing-wasm/writer'

// By itself it would ask the network for its machine code.
const file = createRequire(import.meta.url).resolve('zxing-wasm/writer/zxing_writer.wasm')
prepareZXingModule({ overrides: { wasmBinary: readFileSync(file).buffer as ArrayBuffer } })

/** A real QR code, as a drawing that a scanner reads. */
export const drawCode = async (text: string) => (await writeBarcode(text, { format: 'QRCode' })).svg
