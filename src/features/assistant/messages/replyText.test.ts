/*
 * Checks readReply against a table of inputs, with each result written as short tagged strings so
 * that a row stays readable.
 */
import { readReply } from './replyText';

/** Writes headings in <h> and bold words in <b>. */
const shown = (text: string) =>
  readReply(text).map(({ isHeading, spans }) => {
    const words = spans.map((span) => (span.isBold ? `<b>${span.text}</b>` : span.text)).join('');
    return isHeading ? `<h>${words}</h>` : words;
  });

// Five signs are over the limit of four and stay as text, and a line holding only a space still
// separates paragraphs.
test.each([
  ['## Sizes\n\n**M** fits', ['<h>Sizes</h>', '<b>M</b> fits']],
  ['**Sizes**', ['<h><b>Sizes</b></h>']],
  ['##### five\n \n#none', ['##### five', '#none']],
  ['a ** b * c', ['a ** b * c']],
  ['one\ntwo', ['one\ntwo']],
])('%j', (text, expected) => expect(shown(text)).toEqual(expected));
