type Figure = {
  name: string;
  unit: string;
  digits?: number;
  /** The highest allowed value, as a multiple of the plain app's. */
  most?: number;
  /** The lowest allowed value, as a multiple of the plain app's. */
  least?: number;
};

/** The figures that missed their limit. */
export const missed: string[] = [];

/**
 * Measures both apps in turns, so that other work on the machine
 * affects both equally. Prints the medians next to each other.
 */
export async function compare(
  title: string,
  rounds: number,
  figures: Figure[],
  plain: () => Promise<number[]>,
  ours: () => Promise<number[]>,
) {
  const runs = { plain: [] as number[][], ours: [] as number[][] };
  for (let round = 0; round < rounds; round += 1) {
    runs.plain.push(await plain());
    runs.ours.push(await ours());
  }
  printLine(title, 'plain', 'Velmora', 'ratio');
  for (const [index, { name, unit, digits = 0, most = Infinity, least = 0 }] of figures.entries()) {
    const [base, own] = [median(runs.plain, index), median(runs.ours, index)];
    const write = (value: number) => `${value.toFixed(digits)} ${unit}`;
    const isMissed = own > base * most || own < base * least;
    if (isMissed) missed.push(`${title}: ${name}`);
    printLine(`  ${name}`, write(base), write(own), base > 0 ? (own / base).toFixed(2) : '', isMissed ? 'too slow' : '');
  }
}

const printLine = (name: string, ...cells: string[]) =>
  console.log(name.padEnd(32) + cells.map((cell) => cell.padStart(12)).join(''));

function median(runs: number[][], index: number): number {
  const sorted = runs.map((run) => run[index] ?? 0).sort((a, b) => a - b);
  return sorted[Math.floor(sorted.length / 2)] ?? 0;
}
