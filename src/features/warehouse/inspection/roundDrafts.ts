import { createStore } from 'zustand/vanilla';
import type { QcReview, QcReviewAction } from '@/core/contracts/warehouse';
import { type PickedPhoto, pickPhoto, takeLostPhoto } from '@/platform/photos';

export const MAX_ATTACHMENTS = 4;
/** 8 MB as base64. */
const MAX_CHARACTERS = 11_200_000;

type RoundDraft = {
  choice?: string;
  body: string;
  /** Undefined until the first image is attached. After that always a list, even if it is empty. */
  images?: { id: string; uri: string }[];
  /** The last message that was sent without an answer, and the messages that the round had before it. */
  unclear?: { body: string; before: string[] };
};

type Drafts = { byRound: ReadonlyMap<string, RoundDraft>; busy: boolean; failed: boolean };

export type RoundDrafts = ReturnType<typeof createRoundDrafts>;

type Upload = (base64: string) => Promise<{ id: string }>;

const purposeOf = (roundId: string) => `inspection:${roundId}`;

const NOTHING: RoundDraft = { body: '' };

/** The customer's choice, message and images in each round. Only one request runs at a time. */
export function createRoundDrafts(pick: (purpose: string) => Promise<PickedPhoto | null> = pickPhoto) {
  const store = createStore<Drafts>()(() => ({ byRound: new Map(), busy: false, failed: false }));
  const draftOf = (roundId: string) => store.getState().byRound.get(roundId) ?? NOTHING;

  function change(roundId: string, fields: Partial<RoundDraft>) {
    const draft = { ...draftOf(roundId), ...fields };
    store.setState(({ byRound }) => ({ byRound: new Map(byRound).set(roundId, draft) }));
  }

  async function perform(work: () => Promise<void>): Promise<void> {
    if (store.getState().busy) return;
    store.setState({ busy: true, failed: false });
    const failed = await work().then(
      () => false,
      () => true,
    );
    store.setState({ busy: false, failed });
  }

  async function add(roundId: string, photo: PickedPhoto | null, upload: Upload): Promise<void> {
    if (!photo) return;
    const { uri, base64 } = photo;
    if (!base64 || base64.length > MAX_CHARACTERS) throw new Error('IMAGE_TOO_LARGE');
    const { id } = await upload(base64);
    change(roundId, { images: [...(draftOf(roundId).images ?? []), { id, uri }] });
  }

  return {
    store,
    change,

    choose: (roundId: string, { task }: QcReview, send: (action: QcReviewAction) => Promise<void>) =>
      perform(async () => {
        const { choice } = draftOf(roundId);
        if (choice) await send({ action: 'CHOOSE', expectedVersion: task.version, roundId, choice });
      }),

    write: (roundId: string, { task, workflow }: QcReview, send: (action: QcReviewAction) => Promise<void>) =>
      perform(async () => {
        const { images, ...draft } = draftOf(roundId);
        const body = draft.body.trim();
        const attached = images && { images: images.map(({ id }) => id) };
        change(roundId, { unclear: { body, before: workflow.messages.map(({ id }) => id) } });
        await send({ action: 'MESSAGE', expectedVersion: task.version, roundId, body, ...attached });
        change(roundId, { body: '', images: [], unclear: undefined });
      }),

    async attach(roundId: string, upload: Upload): Promise<void> {
      if ((draftOf(roundId).images?.length ?? 0) >= MAX_ATTACHMENTS) return;
      await perform(async () => add(roundId, await pick(purposeOf(roundId)), upload));
    },

    /** Attaches an image that the customer was choosing when Android ended the app. */
    async takeLost(roundId: string, upload: Upload): Promise<void> {
      const photo = await takeLostPhoto(purposeOf(roundId)).catch(() => null);
      if (photo) await perform(() => add(roundId, photo, upload));
    },

    detach(roundId: string, id: string): void {
      if (store.getState().busy) return;
      change(roundId, { images: draftOf(roundId).images?.filter((image) => image.id !== id) });
    },

    /** After the review was loaded again: drops messages that did arrive although their answer was lost, and keeps the others. */
    settle({ workflow: { rounds, messages } }: QcReview): void {
      // an older message can have the same text
      const hasArrived = (roundId: string, { body, unclear }: RoundDraft) =>
        unclear?.body === body.trim() &&
        messages.some(
          (message) =>
            message.kind === 'CUSTOMER' &&
            message.roundId === roundId &&
            message.body === unclear.body &&
            !unclear.before.includes(message.id),
        );
      const kept = rounds.flatMap(({ id, state }) => {
        const draft = draftOf(id);
        const isWritten = draft.body.trim() !== '' || Boolean(draft.images?.length);
        const message = isWritten && !hasArrived(id, draft) ? { body: draft.body, images: draft.images } : NOTHING;
        const choice = state === 'WAITING' ? draft.choice : undefined;
        return message === NOTHING && !choice ? [] : [[id, { ...message, ...(choice && { choice }) }] as const];
      });
      store.setState({ byRound: new Map(kept), failed: false });
    },
  };
}
