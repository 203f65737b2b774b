import { useState } from 'react';
import type { WarehouseGalleryEntry } from '@/features/warehouse/gallery/entries';
import { useLatest } from '@/ui/hooks/useLatest';

type Gallery = { entries: WarehouseGalleryEntry[]; index: number };

type Opening = {
  /** Whether the customer pressed this entry. If it is false for all, the gallery starts with the first one. */
  isPressed(entry: WarehouseGalleryEntry): boolean;
  /** Shown immediately. */
  known: WarehouseGalleryEntry[];
  /** Loads the full list. */
  all(): Promise<WarehouseGalleryEntry[]>;
  onFailed?(): void;
};

const CLOSED: Gallery = { entries: [], index: 0 };

/** Opens a `WarehouseGalleryViewer`, which takes `viewer` as its properties. */
export function useGallery() {
  const latest = useLatest();
  const [gallery, setGallery] = useState(CLOSED);

  async function open({ isPressed, known, all, onFailed }: Opening) {
    const ticket = latest.begin();
    setGallery(openedAt(known, isPressed));
    try {
      const entries = await all();
      if (ticket.isCurrent()) setGallery((shown) => (shown === CLOSED ? openedAt(entries, isPressed) : withAll(shown, entries)));
    } catch {
      if (ticket.isCurrent()) onFailed?.();
    }
  }

  const close = () => {
    // a list that arrives later must not open the gallery again
    latest.begin();
    setGallery(CLOSED);
  };
  const onIndex = (index: number) => setGallery((shown) => ({ ...shown, index }));
  return { open, close, viewer: { ...gallery, onIndex, onClose: close } };
}

const openedAt = (entries: WarehouseGalleryEntry[], isPressed: Opening['isPressed']): Gallery =>
  entries.length > 0 ? { entries, index: Math.max(0, entries.findIndex(isPressed)) } : CLOSED;

/** Keeps the current entry on the screen. If the new list doesn't contain it, the old list stays. */
function withAll(shown: Gallery, entries: WarehouseGalleryEntry[]): Gallery {
  const current = shown.entries[shown.index];
  const index = entries.findIndex(({ id }) => id === current?.id);
  return index < 0 ? shown : { entries, index };
}
