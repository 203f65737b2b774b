// Web pages of other companies, which the app opens to pay or to sign in.
import type { SandboxRequest } from './router';

/**
 * The https address of such a page, because the app opens only https. The sandbox has no https, so in a browser the app
 * opens the page over http.
 */
export const pageUrl = ({ headers }: Pick<SandboxRequest, 'headers'>, path: string) => `https://${headers.host}${path}`;

export const layout = (title: string, content: string) => `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${escape(title)}</title>
<style>
  body { margin: 0; min-height: 100vh; display: grid; place-items: center; background: #f3f3f1; color: #1c1c1c; font: 16px/1.5 system-ui, sans-serif }
  main { box-sizing: border-box; width: min(100%, 380px); padding: 32px; border-radius: 16px; background: #fff; text-align: center }
  h1 { margin: 0 0 24px; font-size: 28px }
  p { margin: 0 0 4px }
  button { display: block; width: 100%; margin: 0 0 12px; padding: 14px; border: 1px solid #ccc; border-radius: 10px; background: none; font: inherit; cursor: pointer }
  .main { border-color: #1c1c1c; background: #1c1c1c; color: #fff }
  small { color: #666 }
</style>
<main>${content}</main>
</html>`;

export const escape = (text: string) => text.replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`);
