/*
 * Keeps the state of a form for a review or a follow-up and performs the three ways to finish it:
 * publish, save as a draft, discard. The stored draft is read first, and `ready` becomes true when
 * that read has ended, even if it failed. The three actions run through one command, which clears
 * the message and sets it again on a failure. The mutation id ties repeated attempts together: it
 * is sent with the text, stored with the draft, and replaced after a refusal.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import type { ProductCommerceRepository, ProductReview } from '@/core/contracts/productCommerce';
import { isRefused } from '@/core/rules/failure';
import { texts } from '@/core/rules/texts';
import { failureAfter } from '@/core/state/lostAnswers';
import { ownerStore } from '@/core/state/owner';
import type { KeyValueStorage } from '@/core/state/storage';
import { safeUuid } from '@/core/state/uuid';
import { useCommerceAttachments } from '@/features/attachments/commerceAttachments';
import { isEarlierVersion, type SentReview } from '@/features/reviews/earlierVersion';
import {
  dropPublishedDraft,
  MAX_PHOTOS,
  readReviewDraft,
  type ReviewDraft,
  reviewDraftKey,
  saveReviewDraft,
} from '@/features/reviews/reviewDraft';
import { failureText } from '@/ui/failureText';
import { useCommand } from '@/ui/hooks/useCommand';
import { useLatest } from '@/ui/hooks/useLatest';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';

type Options = {
  productId: string;
  customerId: string;
  /** If set, this review gets a follow-up. */
  reviewId?: string;
  repository: ProductCommerceRepository;
  storage: KeyValueStorage;
  onClose: () => void;
  /** `isEarlier` says that the backend had received an earlier version. The last one is then the draft of a follow-up. */
  onSaved: (review: ProductReview, isEarlier: boolean) => void;
};

/** The customer's review, with the actions to publish it, to save it as a draft and to discard it. */
export function useReviewComposer({ productId, customerId, reviewId, repository, storage, onClose, onSaved }: Options) {
  const text = useTexts(TEXTS);
  const language = useLanguage();
  // A follow-up has the review's id in its key, so its draft is kept apart from that of a first
  // review. The attachments use the same key.
  const key = reviewDraftKey(customerId, productId, reviewId);
  const [rating, setRating] = useState(0);
  const [content, setContent] = useState('');
  // Stays the same when the customer tries again, so that the backend can recognise the attempt as
  // a repetition.
  const [mutationId, setMutationId] = useState(() => safeUuid());
  const [message, setMessage] = useState('');
  const [attempted, setAttempted] = useState(false);
  const [leaving, setLeaving] = useState(false);
  const [ready, setReady] = useState(false);
  const attachments = useCommerceAttachments(repository, key, undefined, MAX_PHOTOS);
  const latest = useLatest();

  // Null stands for a failed read: the form then stays empty and says so. An effect event sees the
  // current texts and attachments without making the effect below run again when they change.
  const restore = useEffectEvent((draft: Partial<ReviewDraft> | null) => {
    if (draft) {
      setRating(draft.rating ?? 0);
      setContent(draft.content ?? '');
      if (draft.mutationId) setMutationId(draft.mutationId);
      attachments.restore(draft.mediaIds ?? []);
      void attachments.takeLost();
    } else {
      setMessage(text.notRestored);
    }
    setReady(true);
  });
  // After a change of the key, a late answer for the previous one must not overwrite the form,
  // hence the check with `isCurrent`.
  useEffect(() => {
    const { isCurrent } = latest.begin();
    void readReviewDraft(storage, key)
      .catch(() => null)
      .then((draft) => isCurrent() && restore(draft));
  }, [storage, key, latest]);

  // What was sent under the current mutation id, oldest first. It is a ref because nothing on the
  // screen depends on it.
  const earlier = useRef<SentReview[]>([]);
  // The list and the id belong together: versions sent under the old id say nothing about the new
  // one.
  const startAgain = () => {
    earlier.current = [];
    setMutationId(safeUuid());
  };
  const publish = async () => {
    // The text is trimmed for the backend only. A saved draft keeps it as typed.
    const addition = { content: content.trim(), mediaIds: attachments.ids, mutationId };
    const review = { ...addition, rating };
    const sent = reviewId ? addition : review;
    // The attempts before this one. If "Good" got no answer and the customer now sends "Good
    // shoes", `attempts` holds "Good", and the answer may still be the review with that text.
    const attempts = earlier.current;
    earlier.current = [...attempts, sent];
    const published = await (reviewId ? repository.followup(reviewId, addition) : repository.publish(productId, review)).catch(
      (failure: unknown) => {
        // the backend repeats a refusal for the same id
        if (isRefused(failureAfter(attempts.length > 0, failure))) startAgain();
        // Thrown again so that the command shows the message, and so that the draft is not dropped
        // below.
        throw failure;
      },
    );
    await dropPublishedDraft(storage, key, mutationId);
    const isEarlier = isEarlierVersion(published, attempts, sent);
    if (isEarlier) {
      // The text that came too late is stored under the id of the published review, where the form
      // for its follow-up looks for a draft. It gets no rating and an id of its own. A failure
      // here is ignored, because the review is already published and `onSaved` must still run.
      const followup = reviewDraftKey(customerId, productId, published.id);
      await saveReviewDraft(storage, followup, { ...review, rating: 0, mutationId: safeUuid() }).catch(() => {});
    }
    onSaved(published, isEarlier);
  };

  // The form closes only after the draft is written. If that fails, it stays open with the input
  // and a message.
  const save = async () => {
    await saveReviewDraft(storage, key, { rating, content, mediaIds: attachments.ids, mutationId });
    onClose();
  };

  const discard = async () => {
    await storage.removeItem(key);
    onClose();
  };

  /** Runs one of these actions at a time. */
  const work = useCommand(async (leave: () => Promise<void>, explain: (failure: unknown) => string) => {
    setMessage('');
    try {
      await leave();
    } catch (failure) {
      // at the end of a session, the sign-in opens, and this failure has no cause afterwards
      if (!ownerStore.getState().hasEnded) setMessage(explain(failure));
    }
  });

  // Spaces and line breaks alone do not count as text.
  const hasText = content.trim() !== '';
  // A follow-up has no rating, so it never lacks one.
  const hasRating = reviewId !== undefined || rating > 0;
  const explain = (failure: unknown) => failureText(failure, text.notPublished, language);
  const notKept = () => text.notKept;

  return {
    rating,
    setRating,
    content,
    setContent,
    attachments,
    message,
    ready,
    busy: work.busy,
    leaving,
    lacksRating: attempted && !hasRating,
    lacksText: attempted && !hasText,

    // Without text or rating nothing is sent, and the missing parts are marked. With 4 stars and
    // no text, only `lacksText` becomes true. Each mark goes away as soon as its part is filled
    // in.
    submit() {
      if (hasText && hasRating) void work.run(publish, explain);
      else setAttempted(true);
    },
    close() {
      // Ignored while an action runs, and before the draft is read, since the form would still
      // look empty then.
      if (work.busy || !ready) return;
      // An untouched form closes at once. With text, a rating or a photo, `leaving` is set
      // instead, and the customer can save, discard or stay.
      if (!hasText && rating === 0 && attachments.items.length === 0) return onClose();
      Keyboard.dismiss();
      setLeaving(true);
    },
    save: () => void work.run(save, notKept),
    discard: () => void work.run(discard, notKept),
    stay: () => setLeaving(false),
  };
}

const TEXTS = texts({
  notRestored: ['Could not restore your saved draft.', '无法恢复草稿，请重新填写。'],
  notPublished: ['Could not publish. Try again.', '评价发布失败，请重试。'],
  notKept: ['Could not update your saved draft. Try again.', '无法保存草稿，请重试。'],
});
