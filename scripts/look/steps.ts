/*
 * Turns short texts from the command line into actions on a page and into failing requests. The
 * caller finds a step by the name of its option and passes the option's text to it. A fault is a
 * handler that stays on the page and answers matching requests itself, so it only affects requests
 * made after it was added.
 */
import type { Page } from 'playwright-core';

/** What `npm run look` can do on a page before it takes the picture. */
export const steps = new Map<string, (page: Page, value: string) => Promise<unknown>>([
  [
    'press',
    (page, value) => {
      // "button:Pay" looks for a button named exactly Pay; "Pay", without a role, looks for that
      // text.
      const [, role, name] = /^(\w+):(.*)$/s.exec(value) ?? [];
      const target = role ? page.getByRole(role as 'button', { name, exact: true }) : page.getByText(value, { exact: true });
      return target.first().click();
    },
  ],
  [
    'fill',
    (page, value) => {
      // Only the first = separates: "Search=a=b" types a=b, and "Search" alone empties the field.
      const [name = '', ...typed] = value.split('=');
      return page.getByRole('textbox', { name }).or(page.getByPlaceholder(name)).first().fill(typed.join('='));
    },
  ],
  [
    'scroll',
    async (page, value) => {
      // The wheel scrolls what is under the mouse.
      await page.mouse.move(200, 400);
      await page.mouse.wheel(0, Number(value));
    },
  ],
  ['wait', (page, value) => page.waitForTimeout(Number(value))],
]);

/** Makes requests fail. Only in this browser, because others may use the same sandbox. */
export async function inject(page: Page, fault: string): Promise<void> {
  const [method, address = '', answer] = fault.split(' ');
  const pattern = new RegExp(`^${address.replaceAll('*', '.*')}$`);
  await page.route(
    (url) => pattern.test(url.pathname),
    (route) => {
      if (method !== '*' && method !== route.request().method()) return route.fallback();
      // The request is neither answered nor passed on, so the app keeps waiting.
      if (answer === 'hang') return undefined;
      if (answer === 'drop') return route.abort();
      const status = Number(answer);
      return route.fulfill({ status, json: { code: status, msg: 'Asked for', data: null } });
    },
  );
}
