import type { HostInstance } from 'react-native';
import { createStore } from 'zustand/vanilla';
import { mobileScreenshotSharing } from '@/backend/app/screenshotSharing';
import { mobileSessionStore } from '@/backend/app/session';
import { createLatest } from '@/core/async/latest';
import { singleFlight } from '@/core/async/singleFlight';
import type { ScreenshotShareProfile } from '@/core/contracts/screenshotSharing';
import { whenRestored } from '@/core/state/useStore';
import { keepScreenshot, type ScreenshotHandoff, screenshotOwner } from '@/features/sharing/screenshotHandoff';
import { isForeground } from '@/platform/foreground';
import { pictureSize } from '@/platform/pictureSize';
import { captureShareImage, capturePage, disposeCapture } from '@/platform/screenshots';
import { saveShareImage, shareImage } from '@/platform/shareImage';
import { failureText } from '@/ui/failureText';
import { openPage, openPaths } from '@/ui/navigation/openPage';
import { canOfferScreenshotSharing } from '@/ui/screenshotShare';

export type SharingState = {
  /** The picture of the page, with its size in pixels. While a guest signs in, it waits and the sheet is closed. */
  capture?: { uri: string; width: number; height: number };
  profile?: ScreenshotShareProfile;
  isOpen: boolean;
  isLoading: boolean;
  /** The picture is drawn, so that it can be shared. */
  isReady: boolean;
  isBusy: boolean;
  notice: string;
  error: string;
};

const CLOSED: SharingState = {
  capture: undefined,
  profile: undefined,
  isOpen: false,
  isLoading: false,
  isReady: false,
  isBusy: false,
  notice: '',
  error: '',
};

/** From a picture of the current page to an invitation that the customer has shared. */
function createSharing() {
  const store = createStore<SharingState>()(() => CLOSED);
  const show = (changes: Partial<SharingState>) => store.setState(changes);
  const latest = createLatest();
  let visit = latest.begin();
  /** The session that the picture belongs to: empty for a guest, undefined without a picture. */
  let owner: string | undefined;
  /** The picture with the invitation below it. */
  let invitation: string | undefined;

  const start = singleFlight(async () => {
    await whenRestored(mobileSessionStore);
    const { isOpen, capture } = store.getState();
    const path = currentPath();
    if (isOpen || capture || !canOfferScreenshotSharing(path) || !isForeground()) return;
    visit = latest.begin();
    const mine = visit;
    owner = screenshotOwner();
    let uri: string | undefined;
    try {
      uri = await capturePage(null);
      const size = await mine.whileCurrent(pictureSize(uri));
      show({ capture: { uri, ...size } });
    } catch {
      void disposeCapture(uri);
      if (mine.isCurrent()) show({ isOpen: true, error: 'Could not capture this screen. Close and try again.' });
      return;
    }
    if (owner) void loadProfile();
    else openPage({ pathname: '/login', params: { next: path } });
  });

  async function loadProfile(): Promise<void> {
    visit = latest.begin();
    const mine = visit;
    owner = screenshotOwner();
    show({ isOpen: true, isLoading: true, error: '' });
    try {
      const profile = await mine.whileCurrent(mobileScreenshotSharing.profile());
      show({ profile, isLoading: false });
    } catch {
      if (!mine.isCurrent()) return;
      show({ isLoading: false, error: 'Invitation unavailable. Check your connection and try again.' });
    }
  }

  /** Call it when the session or the page has changed. */
  function review(): void {
    const { capture, isOpen } = store.getState();
    const now = screenshotOwner();
    if (capture && !isOpen) {
      // the guest is still on the pages of the sign-in
      if (!canOfferScreenshotSharing(currentPath())) return;
      if (now) void loadProfile();
      else close();
    } else if (owner !== undefined && owner !== now) close();
  }
  mobileSessionStore.subscribe(() => owner !== screenshotOwner() && review());

  function close({ keepsCapture = false } = {}): void {
    visit = latest.begin();
    if (!keepsCapture) void disposeCapture(store.getState().capture?.uri);
    void disposeCapture(invitation);
    invitation = undefined;
    owner = undefined;
    show(CLOSED);
  }

  /** Draws the invitation at the first time, and gives it to one action at a time. */
  async function perform(view: HostInstance | null, action: (uri: string) => Promise<string | void>): Promise<void> {
    if (!canShare(store.getState())) return;
    const mine = visit;
    show({ isBusy: true, notice: '' });
    let notice = '';
    try {
      if (!invitation) {
        const uri = await captureShareImage(view);
        if (!mine.isCurrent()) return void disposeCapture(uri);
        invitation = uri;
      }
      notice = (await action(invitation)) ?? '';
    } catch (error) {
      notice = failureText(error, 'Could not share this image. Try again.', 'en');
    }
    if (mine.isCurrent()) show({ isBusy: false, notice });
  }

  return {
    store,
    start,
    loadProfile,
    review,
    close: () => close(),

    drawn() {
      const { capture } = store.getState();
      // The phone reports the picture a moment before it is on the screen.
      setTimeout(() => capture && store.getState().capture === capture && show({ isReady: true }), 200);
    },
    notDrawn: () => show({ error: 'This screenshot could not be loaded. Close and try again.' }),
    clearNotice: () => show({ notice: '' }),

    save: (view: HostInstance | null) =>
      perform(view, async (uri) => {
        await saveShareImage(uri);
        return 'Image saved to Photos.';
      }),

    /** Without a channel, the customer chooses the app. */
    share: (view: HostInstance | null, channel?: string) => perform(view, (uri) => shareImage(uri, channel)),

    /** Opens photo search or the assistant with the picture of the page, without the invitation. */
    handOver(purpose: ScreenshotHandoff['purpose']) {
      const { capture, isBusy } = store.getState();
      if (!capture || isBusy || owner === undefined) return;
      keepScreenshot({ uri: capture.uri, owner, purpose });
      close({ keepsCapture: true });
      // the time makes it a new page, also when the picture is one of this page
      const params = { entry: 'screenshot', at: Date.now() };
      if (purpose === 'search') openPage({ pathname: '/search', params: { mode: 'photo', ...params } });
      else openPage({ pathname: '/ai', params: { purpose, ...params } });
    },
  };
}

export const canShare = ({ isReady, profile, isBusy, isLoading, error }: SharingState): boolean =>
  isReady && profile !== undefined && !isBusy && !isLoading && !error;

const currentPath = () => openPaths().at(-1) ?? '/';

export const sharing = createSharing();
