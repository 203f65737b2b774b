import { useEffect, useEffectEvent, useState } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { singleFlight } from '@/core/async/singleFlight';
import type { ProductCommerceRepository } from '@/core/contracts/productCommerce';
import { productPhoto } from '@/features/attachments/photoRecognition';
import { allowPhotos, type PickedPhoto, pickPhoto, takeLostPhoto } from '@/platform/photos';

export type CommerceAttachment = {
  /** Identifies the photo within its list. */
  key: string;
  /** The backend's id, after the upload. */
  id?: string;
  /** Empty until there is a picture to show. */
  uri: string;
  mime: string;
  /** The picture's bytes, only until they are uploaded. */
  base64: string;
  status: 'uploading' | 'ready' | 'failed';
};

type Media = Pick<ProductCommerceRepository, 'upload' | 'attachment'>;

export type CommerceAttachmentsController = ReturnType<typeof useCommerceAttachments>;

const NONE: string[] = [];
const UNUSABLE = 'Choose a JPEG or PNG image up to 5 MB.';

/**
 * The photos that a customer adds to something, such as a review. Send `ids` with it. `purpose` describes what the
 * photos are for, and for which customer: see `takeLost`.
 */
export function useCommerceAttachments(repository: Media, purpose: string, mediaIds = NONE, maximum = 6) {
  const [set] = useState(() => createCommerceAttachments(repository, purpose, mediaIds, maximum));
  const load = useEffectEvent(() => set.loadById(repository, mediaIds));
  const listed = mediaIds.join('\n');
  useEffect(() => load(), [repository, listed]);

  const { items, error, isPicking } = useStore(set.store);
  const { pick, takeLost, retry, remove, reset, restore } = set;
  return {
    maximum,
    items,
    error,
    /** While this is true, nothing can be sent, because a photo is missing. */
    blocked: isPicking || items.some(({ status }) => status !== 'ready'),
    ids: items.flatMap(({ id }) => id ?? []),
    pick,
    takeLost,
    retry,
    remove,
    reset,
    restore,
  };
}

function createCommerceAttachments(repository: Media, purpose: string, mediaIds: readonly string[], maximum: number) {
  const store = createStore<{ items: CommerceAttachment[]; error: string; isPicking: boolean }>()(() => ({
    items: mediaIds.map(known),
    error: '',
    isPicking: false,
  }));
  let media = repository;
  let picked = 0;

  function change(isMeant: (photo: CommerceAttachment) => boolean, fields: Partial<CommerceAttachment>) {
    store.setState(({ items }) => ({ items: items.map((photo) => (isMeant(photo) ? { ...photo, ...fields } : photo)) }));
  }

  async function read(mediaId: string) {
    const isMeant = ({ id }: CommerceAttachment) => id === mediaId;
    try {
      const { mime, base64 } = await media.attachment(mediaId);
      change(isMeant, { uri: `data:${mime};base64,${base64}`, mime, status: 'ready' });
    } catch {
      change(isMeant, { status: 'failed' });
    }
  }

  async function upload({ key, mime, base64 }: CommerceAttachment) {
    // a restored photo may have an id that looks like this key
    const isMeant = (photo: CommerceAttachment) => photo.key === key && photo.id === undefined;
    try {
      const { id } = await media.upload({ mime, base64 });
      change(isMeant, { id, status: 'ready', base64: '' });
    } catch {
      change(isMeant, { status: 'failed' });
    }
  }

  /** Throws if the photo can't be used. */
  function add(chosen: PickedPhoto | null) {
    if (!chosen) return;
    const photo = productPhoto(chosen.uri, chosen.base64);
    const { items } = store.getState();
    do picked++;
    while (items.some(({ key }) => key === String(picked)));
    const added: CommerceAttachment = { ...photo, key: String(picked), status: 'uploading' };
    store.setState({ items: [...items, added] });
    void upload(added);
  }

  return {
    store,

    /** Loads photos of which only the id is known. */
    loadById(from: Media, ids: readonly string[]): void {
      media = from;
      for (const id of ids) void read(id);
    },

    pick: singleFlight(async () => {
      if (store.getState().items.length >= maximum) return;
      // the phone needs a moment for the photo after the app is visible again
      store.setState({ error: '', isPicking: true });
      try {
        if (!(await allowPhotos())) return store.setState({ error: 'Allow photo access to attach an image.' });
        add(await pickPhoto(purpose));
      } catch {
        store.setState({ error: UNUSABLE });
      } finally {
        store.setState({ isPicking: false });
      }
    }),

    /** Adds a photo that the customer was choosing when Android ended the app. */
    async takeLost(): Promise<void> {
      const photo = await takeLostPhoto(purpose).catch(() => null);
      try {
        if (store.getState().items.length < maximum) add(photo);
      } catch {
        store.setState({ error: UNUSABLE });
      }
    },

    retry({ key }: Pick<CommerceAttachment, 'key'>): void {
      const failed = store.getState().items.find((photo) => photo.key === key && photo.status === 'failed');
      if (!failed) return;
      change((photo) => photo.key === key, { status: 'uploading' });
      void (failed.id ? read(failed.id) : upload(failed));
    },

    remove(key: string): void {
      store.setState(({ items }) => ({ items: items.filter((photo) => photo.key !== key) }));
    },

    reset(): void {
      store.setState({ items: [], error: '' });
    },

    restore(ids: readonly string[]): void {
      const restored = [...new Set(ids)].slice(0, maximum);
      store.setState({ items: restored.map(known) });
      for (const id of restored) void read(id);
    },
  };
}

/** A photo that is already uploaded. It becomes visible when it was loaded. */
const known = (id: string): CommerceAttachment => ({
  key: id,
  id,
  uri: '',
  mime: 'image/jpeg',
  base64: '',
  status: 'uploading',
});
