import { parseArgs, type ParseArgsConfig } from 'node:util';

/** Reads the options of a command. After a mistyped one, says which exist and ends the command. */
export function readOptions<T extends ParseArgsConfig>(config: T): ReturnType<typeof parseArgs<T>> {
  try {
    return parseArgs(config);
  } catch (error) {
    const names = Object.keys(config.options ?? {}).map((name) => `--${name}`);
    console.error(`${(error as Error).message.split('. ')[0]}. The options are ${names.join(', ')}.`);
    process.exit(1);
  }
}
