/*
 * Runs the photo search page as a hook: it merges the search store, the saved consent, the camera
 * permission and the camera preview into one object for the page to draw. The preview needs
 * consent and permission, and a photo that is taken, picked or brought along goes through
 * `search.capture`, which runs one task at a time. Effects stop a running task when the page goes
 * out of view, and take the photo by themselves in scan mode.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useStore } from 'zustand';
import { mobileAiRepository } from '@/backend/app/assistant';
import { mobileSessionStore } from '@/backend/app/session';
import { mobileStorage } from '@/core/state/privacy';
import {
  type PhotoPayload,
  type ProductRecognition,
  productPhoto,
  recognizeProductPhoto,
} from '@/features/attachments/photoRecognition';
import { createPhotoSearch } from '@/features/photoSearch/photoSearch';
import { checked, LIBRARY_PURPOSE, useBroughtPhoto } from '@/features/photoSearch/useBroughtPhoto';
import { useCameraPreview } from '@/features/photoSearch/useCameraPreview';
import { openSettings } from '@/platform/browser';
import { type CameraHandle, useCameraPermission } from '@/platform/camera';
import { pickPhotos } from '@/platform/photos';
import { useBackLayers } from '@/ui/hooks/useBackLayers';
import { useLoad } from '@/ui/hooks/useLoad';

/** "1" means that the customer has agreed. It counts for everybody who uses this phone. */
export const PHOTO_CONSENT_KEY = 'velmora.mobile.photo-search-consent.v1';

/** The customer holds the phone still for this long. */
export const AUTO_SCAN_DWELL_MS = 1800;

export type Recognize = (photo: PhotoPayload, locale: string, signal: AbortSignal) => Promise<ProductRecognition>;

const askAssistant: Recognize = (...question) => recognizeProductPhoto(mobileAiRepository, ...question);

export type PhotoSearch = ReturnType<typeof usePhotoSearch>;

/** Connects photo search with the camera, the photo library and the customer's consent. */
export function usePhotoSearch({ onClose, recognize = askAssistant }: { onClose(): void; recognize?: Recognize }) {
  // Created once per mount, so the search keeps the `recognize` of the first render. The locale is
  // read again for each recognition.
  const [search] = useState(() =>
    createPhotoSearch((photo, signal) => recognize(photo, mobileSessionStore.getState().locale, signal)),
  );
  const state = useStore(search.store);
  const { mode, photo, busyWith, notice } = state;
  const isPicking = busyWith === 'library';

  const consent = useLoad(['photo search consent'], hasConsent, { isPublic: true });
  const hasAgreed = consent.data === true;
  const permission = useCameraPermission();
  // A photo on the page or an open photo library switches the camera off. That also makes `ready`
  // false, which ends scanning.
  const preview = useCameraPreview(hasAgreed && permission.isAllowed && !photo && !isPicking);
  const camera = useRef<CameraHandle>(null);

  useBroughtPhoto(search, hasAgreed);

  // While the system shows the photo library, this page isn't in view.
  const mayWork = preview.active || isPicking;
  useEffect(() => {
    if (!mayWork) search.stop();
  }, [mayWork, search]);
  // On unmount `stop` aborts the running task, so a late result can't change the store.
  useEffect(() => search.stop, [search]);

  const takePhoto = () => {
    if (!preview.ready) return;
    void search.capture('camera', async () => {
      const taken = await camera.current?.takePhoto(0.65);
      return productPhoto(taken?.uri ?? '', taken?.base64);
    });
  };

  const { ready, facing, torch } = preview;
  // A notice holds automatic scanning back. Without that check, a failed photo would be taken
  // again after every dwell.
  const isScanning = mode === 'scan' && ready && !busyWith && !notice;
  // Calls the `takePhoto` of the latest render, so the timer needn't restart when that function
  // changes.
  const scan = useEffectEvent(takePhoto);
  // Turning the camera round or switching the torch starts the full 1800 ms again.
  useEffect(() => {
    if (!isScanning) return undefined;
    const timer = setTimeout(() => scan(), AUTO_SCAN_DWELL_MS);
    return () => clearTimeout(timer);
  }, [isScanning, facing, torch]);

  useBackLayers([
    { open: photo !== undefined || busyWith !== undefined, close: search.reset },
    { open: true, close: onClose },
  ]);

  const allowCamera = async () => {
    search.show({ notice: undefined });
    await permission.ask().catch(() => search.show({ notice: 'notAsked' }));
  };

  return {
    ...state,
    ...search,
    isBusy: busyWith !== undefined,
    /** Undefined while it isn't known yet. */
    hasAgreed: consent.data,
    permission,
    preview,
    camera,
    takePhoto,
    allowCamera,
    openSettings: () => openSettings().catch(() => search.show({ notice: 'noSettings' })),

    async agree() {
      // Storage comes first: if the write fails, `agree` rejects and the consent on the page stays
      // as it was.
      await mobileStorage.setItem(PHOTO_CONSENT_KEY, '1');
      consent.replace(true);
      if (!permission.isAllowed) await allowCamera();
    },

    pickPhoto: () =>
      void search.capture('library', async () => {
        // An empty choice becomes null and then undefined, so `capture` ends without a photo or a
        // notice.
        const [picked = null] = await pickPhotos(LIBRARY_PURPOSE, { quality: 0.8 });
        return checked(picked);
      }),
  };
}

/**
 * A failed read counts as not agreed, so the camera stays off until the customer agrees.
 */
const hasConsent = async () => (await mobileStorage.getItem(PHOTO_CONSENT_KEY).catch(() => null)) === '1';
