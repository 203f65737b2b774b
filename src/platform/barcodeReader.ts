/** Phones read barcodes without any preparation. */
export function prepareBarcodeReader(): void {}
