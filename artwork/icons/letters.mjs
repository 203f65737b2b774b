// Capital letters of our own for the marks of shops, carriers and insurers: lines that are 10 high, each with its width.
const LETTERS = {
  A: [8, 'M0 10 4 0l4 10M1.5 6.6h5'],
  B: [6.6, 'M0 0v10h3.8a2.8 2.8 0 0 0 0-5.6H0M3.4 4.4a2.2 2.2 0 0 0 0-4.4H0'],
  C: [8.2, 'M8.2 1.2a5 5 0 1 0 0 7.6'],
  D: [7.6, 'M0 0v10h2.6a5 5 0 0 0 0-10z'],
  E: [6, 'M6 0H0v10h6M0 5h5'],
  F: [6, 'M6 0H0v10M0 5h5'],
  G: [9.6, 'M8.2 1.2A5 5 0 1 0 9.95 5H6.4'],
  H: [7, 'M0 0v10M7 0v10M0 5h7'],
  I: [0, 'M0 0v10'],
  K: [6.8, 'M0 0v10M6.4 0 0 6.2M2.5 3.9 6.8 10'],
  L: [5.4, 'M0 0v10h5.4'],
  M: [9, 'M0 10V0l4.5 6.2L9 0v10'],
  N: [7.2, 'M0 10V0l7.2 10V0'],
  O: [10, 'M5 0a5 5 0 1 0 .01 0z'],
  P: [6.6, 'M0 10V0h3.6a3 3 0 0 1 0 6H0'],
  R: [6.8, 'M0 10V0h3.6a3 3 0 0 1 0 6H0M3.6 6l3.2 4'],
  S: [6.8, 'M6.5 1.8C5.8.6 4.8 0 3.5 0 1.6 0 .3 1 .3 2.6c0 3.4 6.5 1.6 6.5 4.9C6.8 9.1 5.3 10 3.5 10 1.9 10 .7 9.3 0 8.1'],
  T: [8, 'M0 0h8M4 0v10'],
  U: [7.4, 'M0 0v6.3a3.7 3.7 0 0 0 7.4 0V0'],
  V: [8.2, 'M0 0l4.1 10L8.2 0'],
  W: [12, 'M0 0l2.9 10L6 1.6 9.1 10 12 0'],
  X: [7.4, 'M0 0l7.4 10M7.4 0 0 10'],
  Y: [8, 'M0 0l4 5.2L8 0M4 5.2V10'],
  ' ': [0.6, ''],
};

const gap = (bold) => bold + 1.3;

/** How wide the word is, including the ends of its lines. */
export const wordWidth = (word, high, bold = 2) =>
  (([...word].reduce((sum, letter) => sum + LETTERS[letter][0] + gap(bold), -gap(bold)) + bold) * high) / 10;

/** The word, `high` points high, with its left end and its middle at this place. `bold` is the width of the lines. */
export function word(text, [left, middle], high, color, bold = 2) {
  let at = bold / 2;
  const letters = [...text].map((letter) => {
    const [width, d] = LETTERS[letter];
    const drawn = `<path transform="translate(${at.toFixed(2)})" d="${d}"/>`;
    at += width + gap(bold);
    return drawn;
  });
  const scale = high / 10;
  return `<g transform="translate(${left} ${middle - high / 2}) scale(${scale})" fill="none" stroke="${color}" stroke-width="${bold}" stroke-linecap="round" stroke-linejoin="round">${letters.join('')}</g>`;
}

/** The same with its centre at this place. */
export const centredWord = (text, [x, y], high, color, bold = 2) =>
  word(text, [x - wordWidth(text, high, bold) / 2, y], high, color, bold);
