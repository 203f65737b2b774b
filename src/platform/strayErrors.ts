type ErrorUtils = { setGlobalHandler(handler: (error: unknown) => void): void };

/**
 * After an error in a press or a timer, a phone would end a release of the app, and what was typed would be lost. From now
 * on such errors are only logged, as browsers do it. Errors while drawing show a page instead.
 */
export function surviveStrayErrors(): void {
  const { ErrorUtils } = globalThis as { ErrorUtils?: ErrorUtils };
  if (!__DEV__) ErrorUtils?.setGlobalHandler((error) => console.error(error));
}
