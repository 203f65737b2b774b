// npm start: the app in a browser, with the sandbox as its backend.
import { ensureWebBuild, WEB_BUILD } from './web-build.mjs';

try {
  ensureWebBuild();
} catch (error) {
  console.error(error.message);
  process.exit(1);
}
process.argv.push('--web', WEB_BUILD);
await import('../sandbox/main.ts');
