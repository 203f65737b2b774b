import { createStore } from 'zustand/vanilla';
import type { PhotoPayload, ProductRecognition } from '@/features/attachments/photoRecognition';

type PhotoSearchState = {
  /** "search" takes a photo with a button, "scan" takes it by itself. */
  mode: 'search' | 'scan';
  photo?: PhotoPayload;
  /** The product on the photo, as a search term. */
  query?: string;
  notice?: PhotoNotice;
  /** The source of the photo that is being taken, picked or recognised. */
  busyWith?: 'camera' | 'library' | 'photo';
  isRecognising: boolean;
};

export type PhotoNotice =
  | 'paused'
  | 'photoFailed'
  | 'screenshotFailed'
  | 'notAsked'
  | 'noSettings'
  | 'unavailable'
  | 'signIn'
  | 'noProduct'
  | 'offline'
  | 'notIdentified';

type Recognize = (photo: PhotoPayload, signal: AbortSignal) => Promise<ProductRecognition>;

/** One visit to photo search: from the photo to the search term. */
export function createPhotoSearch(recognize: Recognize) {
  const store = createStore<PhotoSearchState>()(() => ({ mode: 'search', isRecognising: false }));
  const show = (changes: Partial<PhotoSearchState>) => store.setState(changes);
  let running = new AbortController();

  /** Runs one task at a time. After `stop()`, a task changes nothing any more. */
  async function perform(busyWith: PhotoSearchState['busyWith'], task: (signal: AbortSignal) => Promise<void>): Promise<void> {
    if (store.getState().busyWith) return;
    running = new AbortController();
    const { signal } = running;
    show({ busyWith, notice: undefined });
    await task(signal);
    if (!signal.aborted) show({ busyWith: undefined });
  }

  async function findProduct(photo: PhotoPayload, signal: AbortSignal): Promise<void> {
    show({ isRecognising: true });
    const result = await recognize(photo, signal).then(
      ({ query }) => ({ query }),
      (error: unknown) => ({ notice: noticeFor(error) }),
    );
    if (!signal.aborted) show({ ...result, isRecognising: false });
  }

  function stop(): void {
    running.abort();
    show({ busyWith: undefined, isRecognising: false });
  }

  return {
    store,
    show,
    stop,

    /** `getPhoto` returns undefined when the customer has chosen none. */
    capture: (
      source: 'camera' | 'library',
      getPhoto: () => Promise<PhotoPayload | undefined>,
      failure: PhotoNotice = 'photoFailed',
    ) =>
      perform(source, async (signal) => {
        const photo = await getPhoto().catch(() => 'failed' as const);
        if (signal.aborted || !photo) return;
        if (photo === 'failed') return show({ notice: failure });
        show({ photo });
        if (store.getState().mode === 'scan') await findProduct(photo, signal);
      }),

    findProducts: () =>
      perform('photo', async (signal) => {
        const { photo } = store.getState();
        if (photo) await findProduct(photo, signal);
      }),

    pause() {
      stop();
      show({ notice: 'paused' });
    },

    /** Back to the camera. */
    reset() {
      stop();
      show({ photo: undefined, query: undefined, notice: undefined });
    },

    chooseMode(mode: PhotoSearchState['mode']) {
      stop();
      show({ mode, notice: undefined });
    },
  };
}

const NOTICES = new Map<unknown, PhotoNotice>([
  ['unavailable', 'unavailable'],
  ['login_required', 'signIn'],
  ['no_product', 'noProduct'],
  ['network_error', 'offline'],
]);

const noticeFor = (error: unknown): PhotoNotice => NOTICES.get(Object(error).code) ?? 'notIdentified';
