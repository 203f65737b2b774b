import { Asset } from 'expo-asset';

/** Browsers on computers can't read barcodes. The package that does it would load a part of itself from the internet. */
export function prepareBarcodeReader(): void {
  const wasm = Asset.fromModule(require('zxing-wasm/reader/zxing_reader.wasm')).uri;
  void import('barcode-detector').then(({ prepareZXingModule }) =>
    prepareZXingModule({ overrides: { locateFile: () => wasm }, fireImmediately: true }),
  );
}
