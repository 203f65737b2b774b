import { useState } from 'react';
import type { QcReviewAction, WarehouseRepository } from '@/core/contracts/warehouse';
import { createRoundDrafts } from '@/features/warehouse/inspection/roundDrafts';
import { type Parcel, readParcel, type Retail } from '@/features/warehouse/parcel/readParcel';
import { useCommand } from '@/ui/hooks/useCommand';
import { useLoad } from '@/ui/hooks/useLoad';

/** A parcel with its photos and its inspection, and the customer's actions. */
export function useParcel(itemId: string, repository: WarehouseRepository, retail: Retail) {
  const [drafts] = useState(createRoundDrafts);
  const [turn, setTurn] = useState(0);
  const [message, setMessage] = useState<'accepted' | 'notAccepted'>();
  // The part of the parcel that an action has changed since it was loaded. The next load replaces it.
  const [changed, setChanged] = useState<Partial<Parcel> & { since: Parcel }>();

  // each load has its own key, so that after a failure the page doesn't show old data
  const loaded = useLoad(['parcel', itemId, turn], async () => {
    const parcel = await readParcel(itemId, repository, retail);
    if (parcel.review) drafts.settle(parcel.review);
    return parcel;
  });
  const since = loaded.data;
  const parcel: Parcel | undefined = since && { ...since, ...(changed?.since === since && changed) };

  const accept = useCommand(async () => {
    if (!since || !parcel) return;
    try {
      const item = await repository.acceptQcIssue(parcel.item.id, parcel.item.version);
      setChanged({ since, item });
      setMessage('accepted');
    } catch {
      setMessage('notAccepted');
    }
  });

  return {
    parcel,
    failed: loaded.failed,
    drafts,
    message,
    reload: () => setTurn(turn + 1),
    accept: () => void accept.run(),
    isAccepting: accept.busy,

    /** Resolves after the parcel was loaded again: it may be shipped now. */
    async answer(action: QcReviewAction): Promise<void> {
      if (!since || !parcel?.review || !repository.reviewQc || !repository.getQcReview) throw unavailable('REVIEW');
      await repository.reviewQc(parcel.review.task.id, action);
      const answered = await readParcel(parcel.item.id, repository, retail);
      if (!answered.review) throw unavailable('REVIEW');
      setChanged({ since, ...answered });
    },

    async upload(base64: string): Promise<{ id: string }> {
      if (!parcel?.review || !repository.uploadQcAttachment) throw unavailable('UPLOAD');
      return repository.uploadQcAttachment(parcel.review.task.id, base64);
    },
  };
}

const unavailable = (what: string) => new Error(`QC_${what}_UNAVAILABLE`);
