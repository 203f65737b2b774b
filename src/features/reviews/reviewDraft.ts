import type { KeyValueStorage } from '@/core/state/storage';
import type { StoredKey } from '@/platform/storedKeys';

export type ReviewDraft = {
  /** 0 until the customer has chosen stars. */
  rating: number;
  content: string;
  mediaIds: string[];
  mutationId: string;
};

export const MAX_CHARACTERS = 3000;
export const MAX_PHOTOS = 4;

export function reviewDraftKey(customerId: string, productId: string, reviewId = 'new'): StoredKey {
  return `velmora:review-draft:000000:${[customerId, productId, reviewId].map(encodeURIComponent).join(':')}`;
}

/** The draft on the phone. Invalid fields are left out. Throws if the text isn't a draft. */
export async function readReviewDraft(storage: KeyValueStorage, key: StoredKey): Promise<Partial<ReviewDraft>> {
  const draft = parseReviewDraft((await storage.getItem(key)) ?? '{}');
  if (!draft.mutationId || !publishedIds.has(draft.mutationId)) return draft;
  await dropPublishedDraft(storage, key, draft.mutationId);
  return {};
}

export function saveReviewDraft(storage: KeyValueStorage, key: StoredKey, draft: ReviewDraft): Promise<void> {
  const { rating, content, mediaIds, mutationId } = draft;
  return storage.setItem(key, JSON.stringify({ rating, content, mediaIds, mutationId }));
}

/**
 * Deletes the draft of a published review. If it came back, the next review would have the same id, and the backend
 * would ignore it. So the id is remembered in case deleting fails.
 */
export async function dropPublishedDraft(storage: KeyValueStorage, key: StoredKey, mutationId: string): Promise<void> {
  publishedIds.add(mutationId);
  try {
    await storage.removeItem(key);
  } catch {
    // if the draft can't be deleted, it can often be overwritten
    await storage.setItem(key, '{}').catch(() => {});
  }
}

const publishedIds = new Set<string>();

export function parseReviewDraft(text: string): Partial<ReviewDraft> {
  const { rating, content, mediaIds, mutationId } = Object(JSON.parse(text)) as Record<string, unknown>;
  const draft: Partial<ReviewDraft> = {};
  if (typeof rating === 'number' && [0, 1, 2, 3, 4, 5].includes(rating)) draft.rating = rating;
  if (typeof content === 'string') draft.content = content.slice(0, MAX_CHARACTERS);
  if (Array.isArray(mediaIds)) draft.mediaIds = mediaIds.filter((id) => typeof id === 'string').slice(0, MAX_PHOTOS);
  if (typeof mutationId === 'string' && /^[0-9a-f-]{36}$/i.test(mutationId)) draft.mutationId = mutationId;
  return draft;
}
