/*
 * Tests reading in pieces and the size limit against a simulated file system, which stores only
 * sizes and counts open handles.
 */
import { readBase64, readChunks } from './files';

/**
 * Jest moves `jest.mock` above the imports, and lets its factory use outer variables only if their
 * names start with `mock`.
 */
const mockPhone = { files: new Map<string, number>(), open: 0, failsAt: Infinity };

// the phone's file system, with files of zeros
jest.mock('expo-file-system', () => ({
  File: class {
    uri: string;
    constructor(uri: string) {
      this.uri = uri;
    }
    get exists() {
      return mockPhone.files.has(this.uri);
    }
    get size() {
      return mockPhone.files.get(this.uri) ?? 0;
    }
    base64 = async () => 'AAAA';
    open() {
      mockPhone.open++;
      let offset = 0;
      return {
        readBytes: async (length: number) => {
          if (offset >= mockPhone.failsAt) throw new Error('Damaged');
          // At the end of the file this has length 0, which ends the loop in `readChunks`.
          const bytes = new Uint8Array(Math.min(length, this.size - offset));
          offset += bytes.length;
          return bytes;
        },
        close: () => mockPhone.open--,
      };
    }
  },
}));

beforeEach(() => {
  mockPhone.files = new Map([['file:///update.apk', 150_000]]);
  mockPhone.failsAt = Infinity;
});

async function read(enough: number): Promise<number[]> {
  const sizes: number[] = [];
  // Leaving the loop early makes the generator run its `finally`, which closes the file.
  for await (const { length } of readChunks('file:///update.apk')) if (sizes.push(length) === enough) break;
  return sizes;
}

it('reads a large file in pieces, and closes it also after a failure or when nobody reads on', async () => {
  // 2 × 65,536 + 18,928 = 150,000.
  expect(await read(Infinity)).toEqual([65_536, 65_536, 18_928]);
  expect(await read(1)).toEqual([65_536]);
  // The first piece still succeeds, and the second read starts at this offset and throws.
  mockPhone.failsAt = 65_536;
  await expect(read(Infinity)).rejects.toThrow('Damaged');
  expect(mockPhone.open).toBe(0);
});

it('refuses to send a missing file and one above 5 MB', async () => {
  // The limit is 5 × 1024 × 1024 = 5,242,880 bytes and is itself allowed, so one byte more must
  // fail.
  mockPhone.files = new Map([
    ['file:///largest.pdf', 5_242_880],
    ['file:///larger.pdf', 5_242_881],
  ]);
  expect(await readBase64('file:///largest.pdf')).toBe('AAAA');
  for (const name of ['larger', 'missing'])
    await expect(readBase64(`file:///${name}.pdf`)).rejects.toThrow('Choose a file smaller than 5 MB.');
});
