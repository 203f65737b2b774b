import { createUnavailableError } from '@/backend/client/errors';
import { guarded } from '@/backend/client/guarded';
import type { HttpClient } from '@/backend/client/http';
import { record } from '@/backend/client/wire';
import type { ScreenshotShareProfile, ScreenshotSharingRepository } from '@/core/contracts/screenshotSharing';
import { secureUrl } from '@/core/rules/secureUrl';
import { isFilled } from '@/core/rules/values';

export function createScreenshotSharingRepository(
  client: Pick<HttpClient, 'requestDetail' | 'captureSession'>,
): ScreenshotSharingRepository {
  return {
    async profile() {
      const step = guarded(client);
      return parseScreenshotShareProfile(await step(client.requestDetail('/client/screenshot-sharing/profile', { method: 'POST' })));
    },
  };
}

/** Every build invites with the same link: a friend installs the app from the shop, not the tester's variant. */
const INVITATION = 'velmora-native://register?invitationCode=';

/** An invitation is printed on a picture that travels: one that does not add up is refused whole. */
export function parseScreenshotShareProfile(value: unknown): ScreenshotShareProfile {
  const { code, displayName, referralUrl, appUrl } = record(value);
  const isValid =
    typeof code === 'string' &&
    /^[A-Z0-9]{6}$/.test(code) &&
    isFilled(displayName) &&
    appUrl === INVITATION + code &&
    (referralUrl === null || isReferral(referralUrl, code));
  if (!isValid) throw createUnavailableError({ method: 'screenshotSharing.profile' });
  return { code, displayName: displayName.trim(), referralUrl, appUrl: INVITATION + code };
}

const isReferral = (url: unknown, code: string): url is string =>
  typeof url === 'string' && secureUrl(url)?.searchParams.get('invitationCode') === code;
