/*
 * Checks which name, type and size readAttachment gives a chosen file, and which sentence it
 * refuses one with. The content is passed in as base64, so no file is read from the phone.
 */
import { readAttachment } from './readAttachment';

/**
 * Eight base64 characters without padding, so 6 bytes. The first four are what marks it as a JPEG.
 */
const JPEG = '/9j/4AAQ';

test.each([
  ['a JPEG with another ending', { name: 'Cat.PNG', base64: JPEG }, { name: 'Cat.jpg', mime: 'image/jpeg', size: 6 }],
  ['a document in capitals', { name: 'LIST.PDF', base64: 'YQ==' }, { name: 'LIST.PDF', mime: 'application/pdf', size: 1 }],
  [
    'a type from the phone',
    { name: 'notes', mime: 'text/plain', base64: 'YWI=' },
    { name: 'notes', mime: 'text/plain', size: 2 },
  ],
])('reads %s', async (_, file, expected) => {
  expect(await readAttachment({ uri: 'file:1', ...file })).toMatchObject(expected);
});

// 'YWFh' stands for 3 bytes, so the large file has 5,242,881, one more than allowed.
test.each([
  ['an unknown type', { name: 'a.exe', base64: 'YQ==' }, 'Choose a JPG, PNG, PDF, CSV, TXT, JSON or XLSX file.'],
  ['a damaged picture', { name: 'a.jpg', base64: 'YQ==' }, 'This image could not be read. Choose a JPG or PNG photo.'],
  ['a large file', { name: 'a.txt', base64: 'YWFh'.repeat(1_747_627) }, 'Choose a file smaller than 5 MB.'],
])('refuses %s', async (_, file, message) => {
  await expect(readAttachment({ uri: 'file:1', ...file })).rejects.toThrow(message);
});
