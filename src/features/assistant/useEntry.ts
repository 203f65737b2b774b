import { useEffect, useEffectEvent } from 'react';
import { readAttachment, takeAttachment } from '@/features/assistant/attachments/readAttachment';
import type { Conversation } from '@/features/assistant/conversation';
import { type ScreenshotHandoff, screenshotOwner, takeScreenshot } from '@/features/sharing/screenshotHandoff';
import { takeLostPhotos } from '@/platform/photos';
import { useParams, useSetParams } from '@/ui/hooks/useParams';
import { openPage } from '@/ui/navigation/openPage';

/**
 * Takes over what the customer brings along: a search text, a screenshot, or photos chosen before Android has ended the
 * app.
 */
export function useEntry(conversation: Conversation): void {
  const { store, show, addFiles, authenticated } = conversation;
  const { entry, query, purpose } = useParams('entry', 'query', 'purpose');
  const setParams = useSetParams();
  const forgetQuery = useEffectEvent(() => setParams({ query: undefined }));
  useEffect(() => {
    if (entry !== 'search' || !query) return undefined;
    const { draft } = store.getState();
    // after a way back to the search and here again, it is there already
    const isThere = `\n${draft}`.endsWith(`\n${query}`);
    if (!isThere) show({ draft: draft ? `${draft}\n${query}` : query });
    // when it is sent, the same question from the search needs a new page
    return store.subscribe((state) => !state.draft.includes(query) && forgetQuery());
  }, [entry, query, store, show]);

  useEffect(() => {
    if (entry !== 'screenshot' || !authenticated) return;
    const screenshot = takeScreenshot(screenshotOwner(), purpose === 'feedback' ? 'feedback' : 'support');
    if (screenshot) void attachScreenshot(screenshot, conversation);
  }, [entry, purpose, authenticated, conversation]);

  useEffect(() => {
    const restore = async () => {
      const photos = await takeLostPhotos('assistant');
      if (photos.length === 0) return;
      addFiles(await Promise.all(photos.map(({ name, ...photo }) => readAttachment({ ...photo, name: name || 'Photo.jpg' }))));
    };
    restore().catch(() => {});
  }, [addFiles]);
}

/** Opens the sign-in. A guest's question goes to the page of the customer who signs in. */
export function useSignIn({ store }: Conversation): () => void {
  const setParams = useSetParams();
  return () => {
    const { draft } = store.getState();
    if (draft) setParams({ entry: 'search', query: draft });
    openPage({ pathname: '/login', params: { next: '/ai' } });
  };
}

async function attachScreenshot({ uri, purpose }: ScreenshotHandoff, { show, addFiles }: Conversation): Promise<void> {
  try {
    const file = await takeAttachment({ uri, name: 'Velmora-screenshot.png', mime: 'image/png' });
    show({ agent: 'support', ...(purpose === 'feedback' && { draft: FEEDBACK }) });
    addFiles([file]);
  } catch {
    show({ error: 'The screenshot could not be attached. Please choose it again.' });
  }
}

const FEEDBACK = "I'd like to share feedback about this screen: ";
