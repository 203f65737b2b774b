import type { BrowserContext } from 'playwright-core';

/** Sets the text size of the phone: 1.3 is 130 %. */
export async function enlargeText(context: BrowserContext, scale: number): Promise<void> {
  await context.addInitScript(enlargeElements, scale);
  // In a browser, the app always hears that the scale is 1.
  await context.route(/\.(bundle|js)\b/, async (route) => {
    const response = await route.fetch();
    const code = await response.text();
    await route.fulfill({ response, body: code.replace(/\bfontScale:\s*1\b/g, `fontScale: ${scale}`) });
  });
}

type Fiber = { type: unknown; return: Fiber | null; memoizedProps: Record<string, unknown> | null };

/**
 * Runs in the page, before the app. Enlarges text, but not the boxes around it, as the phone's setting does. It asks
 * React for each component's limits (`maxFontSizeMultiplier`, `allowFontScaling`), because browsers don't have them.
 */
function enlargeElements(scale: number): void {
  const scales = new Map<Element, number>();

  const allowedBy = (element: Element): number | undefined => {
    const key = Object.keys(element).find((name) => name.startsWith('__reactFiber$'));
    let fiber = key ? (element as unknown as Record<string, Fiber>)[key]!.return : null;
    for (; fiber && typeof fiber.type !== 'string'; fiber = fiber.return) {
      const { maxFontSizeMultiplier, allowFontScaling } = fiber.memoizedProps ?? {};
      if (allowFontScaling === false) return 1;
      if (typeof maxFontSizeMultiplier === 'number' && maxFontSizeMultiplier >= 1) return maxFontSizeMultiplier;
    }
    return undefined;
  };

  const enlarge = (element: HTMLElement) => {
    const holdsText =
      element.matches('input, textarea') || [...element.childNodes].some((node) => node.nodeType === Node.TEXT_NODE);
    if (scales.has(element) || !holdsText) return;
    const parent = element.parentElement!;
    const outer = scales.get(parent);
    const limit = allowedBy(element);
    const own = Math.min(scale, limit ?? outer ?? scale);
    // Android limits only the letters, and not the height of their lines.
    const lines = limit === 1 ? 1 : scale;
    scales.set(element, own);

    const { fontSize, lineHeight } = getComputedStyle(element);
    // Text inside other text has the size of its parent, which is already enlarged, unless it sets its own size.
    if (outer !== undefined && fontSize === getComputedStyle(parent).fontSize) return;
    element.style.fontSize = `${parseFloat(fontSize) * own}px`;
    if (lineHeight !== 'normal') element.style.lineHeight = `${parseFloat(lineHeight) * lines}px`;
  };

  const enlargeAll = () => document.querySelectorAll<HTMLElement>('body :not(script, style)').forEach(enlarge);
  addEventListener('DOMContentLoaded', () =>
    new MutationObserver(enlargeAll).observe(document.body, { childList: true, subtree: true }),
  );
}
