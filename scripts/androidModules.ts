import { execFileSync } from 'node:child_process';
import { globSync, readFileSync } from 'node:fs';

type Project = { sourceDir: string };
type ExpoPackages = { modules: { projects: Project[] }[] };
type OtherPackages = { dependencies: Record<string, { platforms: { android?: Project } }> };

/** React Native generates some Kotlin code from these files, with the names that they contain. */
const SPECS = 'node_modules/react-native{,-*}/{src,Libraries}/**/Native*.{js,ts}';

/** All names in the native code of the Android app, and so those of its modules. */
export function namesInNativeCode(): string[] {
  const { modules } = ask<ExpoPackages>('resolve');
  const { dependencies } = ask<OtherPackages>('react-native-config');
  const projects = [
    ...modules.flatMap(({ projects }) => projects),
    ...Object.values(dependencies).flatMap(({ platforms }) => platforms.android ?? []),
  ];
  const files = globSync([...projects.map(({ sourceDir }) => `${sourceDir}/**/*.{kt,java}`), SPECS]);
  const names = files.flatMap((file) => [...readFileSync(file, 'utf8').matchAll(/["'](\w+)["']/g)].map((match) => match[1]!));
  return [...new Set(names)];
}

/** Asks for the packages with native code, as Gradle does. */
const ask = <T>(command: string): T =>
  JSON.parse(execFileSync('npx', ['expo-modules-autolinking', command, '-p', 'android', '--json'], { encoding: 'utf8' }));
