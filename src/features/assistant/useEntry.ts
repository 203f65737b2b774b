import { useEffect } from 'react';
import { readAttachment } from '@/features/assistant/attachments/readAttachment';
import type { Conversation } from '@/features/assistant/conversation';
import { takeLostPhotos } from '@/platform/photos';
import { useParams } from '@/ui/hooks/useParams';

/** Takes over what the customer brings along: a search text, or photos chosen before Android has ended the app. */
export function useEntry({ store, show, addFiles }: Conversation): void {
  const { entry, query } = useParams('entry', 'query');
  useEffect(() => {
    const { draft } = store.getState();
    // after a way back to the search and here again, it is there already
    if (entry === 'search' && query && !draft.endsWith(query)) show({ draft: draft ? `${draft}\n${query}` : query });
  }, [entry, query, store, show]);

  useEffect(() => {
    const restore = async () => {
      const photos = await takeLostPhotos('assistant');
      if (photos.length === 0) return;
      addFiles(await Promise.all(photos.map(({ name, ...photo }) => readAttachment({ ...photo, name: name || 'Photo.jpg' }))));
    };
    restore().catch(() => {});
  }, [addFiles]);
}
