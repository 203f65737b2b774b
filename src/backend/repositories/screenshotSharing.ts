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
      return parseScreenshotShareProfile(
        await step(client.requestDetail('/client/screenshot-sharing/profile', { method: 'POST' })),
      );
    },
  };
}

/** All builds use this link, because a friend installs the normal app and not the test variant. */
const INVITATION = 'velmora-native://register?invitationCode=';

/** Reads an invitation. It is printed on a picture that others see, so it is refused if any part is invalid. */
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
