// Writes the table of states and provinces that addresses are checked against. Run with Node after an update of
// country-region-data. What changed in a country since that data was collected stands here.
import { writeFileSync } from 'node:fs';
import countries from 'country-region-data/data.json' with { type: 'json' };

const ADDED = {
  BI: ['RM:Rumonge'],
  DJ: ['DJ:Djibouti'],
  DZ: [
    '49:Timimoun', '50:Bordj Badji Mokhtar', '51:Ouled Djellal', '52:Béni Abbès', '53:In Salah', '54:In Guezzam',
    '55:Touggourt', '56:Djanet', "57:El M'Ghair", '58:El Menia',
  ],
  ET: ['SI:Sidama', 'SW:Southwest Ethiopia Peoples'],
  TD: ['MO:Mayo-Kébbi-Ouest'],
};

const DISSOLVED = { BH: ['16'], EG: ['HU', 'SU'] };

const nameOf = (entry) => entry.slice(entry.indexOf(':') + 1);
const quoted = (text) => (text.includes("'") ? JSON.stringify(text) : `'${text}'`);

const rows = countries.map(({ countryShortCode: country, regions }) => {
  const entries = regions
    .filter(({ shortCode }) => !DISSOLVED[country]?.includes(shortCode))
    .map(({ shortCode, name }) => (shortCode ? `${shortCode}:${name}` : name));
  const added = ADDED[country];
  const all = added ? [...entries, ...added].sort((a, b) => nameOf(a).localeCompare(nameOf(b), 'en')) : entries;
  if (new Set(all).size < all.length) throw new Error(`${country} has one twice`);
  return `  ${country}: ${quoted(all.join('|'))},`;
});

writeFileSync(
  new URL('../src/features/addresses/subdivisions.ts', import.meta.url),
  `// Written by scripts/subdivisions.mjs.

/** "code:name" of each state or province, by country. Where there is no code, the name serves as one. */
export const COUNTRY_SUBDIVISIONS: Readonly<Record<string, string>> = {
${rows.join('\n')}
};
`,
);
