import { useState } from 'react';
import type { WarehouseGalleryEntry } from '@/features/warehouse/gallery/entries';
import { useLatest } from '@/ui/hooks/useLatest';

type Gallery = { entries: WarehouseGalleryEntry[]; index: number };

type Opening = {
  /** Whether this is what the customer pressed; without any, the gallery begins at its start. */
  isPressed(entry: WarehouseGalleryEntry): boolean;
  /** Shown at once. */
  known: WarehouseGalleryEntry[];
  /** Everything, once the rest has come. */
  all(): Promise<WarehouseGalleryEntry[]>;
  onFailed?(): void;
};

const CLOSED: Gallery = { entries: [], index: 0 };

/** The gallery of a screen: spread `viewer` over a `WarehouseGalleryViewer`. */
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
    // what is still on its way opens nothing
    latest.begin();
    setGallery(CLOSED);
  };
  const onIndex = (index: number) => setGallery((shown) => ({ ...shown, index }));
  return { open, close, viewer: { ...gallery, onIndex, onClose: close } };
}

const openedAt = (entries: WarehouseGalleryEntry[], isPressed: Opening['isPressed']): Gallery =>
  entries.length > 0 ? { entries, index: Math.max(0, entries.findIndex(isPressed)) } : CLOSED;

/** The page that is being looked at stays; where it isn't among the others, so does the whole gallery. */
function withAll(shown: Gallery, entries: WarehouseGalleryEntry[]): Gallery {
  const current = shown.entries[shown.index];
  const index = entries.findIndex(({ id }) => id === current?.id);
  return index < 0 ? shown : { entries, index };
}
