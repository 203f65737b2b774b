import { mobileSessionStore } from '@/backend/app/session';
import { disposeCapture } from '@/platform/screenshots';

/** A screenshot on its way from the share sheet to photo search or the assistant. */
export type ScreenshotHandoff = {
  uri: string;
  /** The session that made it. */
  owner: string;
  purpose: 'search' | 'feedback' | 'support';
  createdAt: number;
};

const LIFETIME = 300_000;

let held: ScreenshotHandoff | undefined;
let expiry: ReturnType<typeof setTimeout> | undefined;

/** Identifies the session, or is empty for a guest. It contains the access token, so only compare it. */
export function screenshotOwner(): string {
  const { customerId, sessionId, accessToken } = mobileSessionStore.getState();
  return accessToken ? [customerId, sessionId, accessToken].join(':') : '';
}

/** Keeps one screenshot, and deletes its file if nobody takes it within five minutes. */
export function keepScreenshot(screenshot: Omit<ScreenshotHandoff, 'createdAt'>): void {
  void disposeCapture(release()?.uri);
  held = { ...screenshot, createdAt: Date.now() };
  expiry = setTimeout(() => disposeCapture(release()?.uri), LIFETIME);
}

/** Returns the screenshot only once. Then its file belongs to the caller, who frees it with `disposeCapture`. */
export function takeScreenshot(owner: string, purpose: ScreenshotHandoff['purpose']): ScreenshotHandoff | null {
  if (held?.purpose !== purpose) return null;
  const taken = release()!;
  if (taken.owner === owner && Date.now() - taken.createdAt <= LIFETIME) return taken;
  void disposeCapture(taken.uri);
  return null;
}

function release(): ScreenshotHandoff | undefined {
  clearTimeout(expiry);
  const released = held;
  held = undefined;
  return released;
}

// Nobody may see the screenshot of another customer, not even for a moment.
mobileSessionStore.subscribe(() => {
  if (held && held.owner !== screenshotOwner()) void disposeCapture(release()?.uri);
});
