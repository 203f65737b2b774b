/*
 * Loads one parcel for its page and carries out the customer's actions on it. Each load also
 * settles the message drafts against the inspection that came with it. Accepting an issue and
 * answering a round then put their result in place of the loaded data, while reload raises turn
 * and so starts a load under a new key.
 */
import { useState } from 'react';
import type { QcReviewAction, WarehouseRepository } from '@/core/contracts/warehouse';
import { createRoundDrafts } from '@/features/warehouse/inspection/roundDrafts';
import { answerInspection, readParcel, type Retail } from '@/features/warehouse/parcel/readParcel';
import { useCommand } from '@/ui/hooks/useCommand';
import { useLoad } from '@/ui/hooks/useLoad';

/** A parcel with its photos and its inspection, and the customer's actions. */
export function useParcel(itemId: string, repository: WarehouseRepository, retail: Retail) {
  // The function is passed, not called, so one set of drafts is created and outlives every reload.
  const [drafts] = useState(createRoundDrafts);
  const [turn, setTurn] = useState(0);

  // each load has its own key, so that after a failure the page doesn't show old data
  const loaded = useLoad(['parcel', itemId, turn], async () => {
    const parcel = await readParcel(itemId, repository, retail);
    if (parcel.review) drafts.settle(parcel.review);
    return parcel;
  });
  const parcel = loaded.data;

  const accept = useCommand(
    async () => {
      if (!parcel) return;
      const item = await repository.acceptQcIssue(parcel.item.id, parcel.item.version);
      // Only the item changes; the inspection and the contents stay as they were loaded.
      loaded.replace((now) => ({ ...now, item }));
    },
    { changes: loaded, worked: ({ item }) => item.status !== 'qc_issue' },
  );
  const message = accept.done ? ('accepted' as const) : accept.failure && ('notAccepted' as const);

  return {
    parcel,
    failed: loaded.failed,
    drafts,
    message,
    reload: () => setTurn(turn + 1),
    accept: () => void accept.run(),
    isAccepting: accept.busy,

    /** Resolves after the parcel was loaded again. */
    async answer(action: QcReviewAction): Promise<void> {
      if (parcel) loaded.replace(await answerInspection(parcel, action, repository, retail));
    },

    async upload(base64: string): Promise<{ id: string }> {
      if (!parcel?.review || !repository.uploadQcAttachment) throw new Error('QC_UPLOAD_UNAVAILABLE');
      return repository.uploadQcAttachment(parcel.review.task.id, base64);
    },
  };
}
