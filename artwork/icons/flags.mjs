// Writes assets/flags and the table src/ui/assets/flags.ts from the package country-flag-icons.
//   node artwork/icons/flags.mjs
import { mkdirSync, readFileSync, readdirSync, writeFileSync } from 'node:fs';

const from = new URL('../../node_modules/country-flag-icons/3x2/', import.meta.url);
const to = new URL('../../assets/flags/', import.meta.url);
const table = new URL('../../src/ui/assets/flags.ts', import.meta.url);

const uninhabited = ['AQ', 'BV', 'GS', 'HM', 'PN', 'TF', 'UM'];
const notACountry = ['EU', 'IC', 'XA', 'XC', 'XO'];
/**
 * Codes that get neither a file nor a row in the table.
 */
const left = new Set([...uninhabited, ...notACountry]);

/**
 * The pattern takes only names of exactly two capital letters, so other files of the package and
 * codes with more parts fall out. Sorting keeps the table in the same order on each run.
 */
const codes = readdirSync(from)
  .filter((file) => /^[A-Z]{2}\.svg$/.test(file))
  .map((file) => file.slice(0, 2))
  .filter((code) => !left.has(code))
  .sort();

mkdirSync(to, { recursive: true });
for (const code of codes) {
  const flag = readFileSync(new URL(`${code}.svg`, from), 'utf8').trim();
  // Exactly one line break ends each file, whatever the package has there.
  writeFileSync(new URL(`${code}.svg`, to), `${flag}\n`);
}

// Uses the same `codes` as the loop above, so each `require` finds its file. The paths are written
// out in full because Metro resolves `require` while it bundles and can't follow a computed path.
writeFileSync(table, `// Written by artwork/icons/flags.mjs. Only pickers and reviews import it: the first screen does without.
import type { Picture } from './picture';

/** Flag by two-letter region code. Read it with \`countryFlags.get(code)\`: codes come from outside. */
export const countryFlags: ReadonlyMap<string, Picture> = new Map([
${codes.map((code) => `  ['${code}', require('@assets/flags/${code}.svg')],`).join('\n')}
]);
`);
console.log(`${codes.length} flags`);
