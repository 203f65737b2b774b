import type { RetailItemNote, RetailOrderRepository, ServiceDelivery } from '@/core/contracts/retail';
import type { WarehouseRepository } from '@/core/contracts/warehouse';
import { purchasedServices, type WarehouseRecord } from '@/features/warehouse/records';

type Sources = {
  warehouse: Pick<WarehouseRepository, 'getQcPhotos' | 'getQcReview' | 'get'>;
  retail: Pick<RetailOrderRepository, 'listServiceDeliveries' | 'listInstructions'>;
};

/** Whether the warehouse waits for the customer's decision about damaged goods, and until when. */
type Question = { isOpen: boolean; deadline?: string };

export type RowMedia = ReturnType<typeof createRowMedia>;

/** Loads the photos, notes and service results of rows. Each answer is reused until `forget()`. */
export function createRowMedia({ warehouse, retail }: Sources) {
  const deliveries = createMemory<ServiceDelivery[]>();
  const photos = createMemory<string[]>();
  const notes = createMemory<RetailItemNote[]>();
  const questions = createMemory<Question>();

  const deliveriesOf = async ({ orderId }: WarehouseRecord): Promise<ServiceDelivery[]> =>
    orderId ? deliveries.ask(orderId, async () => (await retail.listServiceDeliveries?.(orderId)) ?? []) : [];

  /** The photos of the parcel. An item without a parcel has only the photos of its inspection service. */
  async function loadPhotos(row: WarehouseRecord): Promise<string[]> {
    const { parcel } = row;
    if (parcel) return warehouse.getQcPhotos ? warehouse.getQcPhotos(parcel.id) : parcel.qc.photoPaths;
    const inspections = (purchasedServices(row) ?? [])
      .filter(({ serviceType }) => serviceType === 'inspection')
      .map(({ id }) => id);
    if (inspections.length === 0) return [];
    const results = (await deliveriesOf(row)).filter(
      (result) => result.orderItemId === row.id && inspections.includes(result.serviceId),
    );
    return results.flatMap(photoUrls);
  }

  return {
    deliveriesOf,
    photosOf: (row: WarehouseRecord) => photos.ask(row.key, () => loadPhotos(row)),
    noteOf: async (row: WarehouseRecord): Promise<string> => {
      const { orderId = '' } = row;
      return noteIn(await notes.ask(orderId, async () => (await retail.listInstructions?.(orderId)) ?? []), row);
    },
    /** The list of parcels doesn't say whether the customer must decide about damaged goods, only the parcel itself. */
    questionOf: ({ parcelId = '' }: WarehouseRecord): Promise<Question> =>
      questions.ask(parcelId, async () => {
        // The photos need the same two answers, so this asks for nothing more. Without its deadline, the question is still shown.
        const reading = warehouse.getQcReview?.(parcelId).catch(() => null);
        if ((await warehouse.get(parcelId)).qc.taskStatus !== 'AWAITING_DECISION') return { isOpen: false };
        const review = await reading;
        return { isOpen: true, deadline: review?.workflow.rounds.find(({ state }) => state === 'WAITING')?.deadline };
      }),
    forget() {
      deliveries.forget();
      photos.forget();
      notes.forget();
      questions.forget();
    },
  };
}

/** The photos of a service's result, without those that the warehouse has not provided yet. */
export const photoUrls = ({ media }: Pick<ServiceDelivery, 'media'>): string[] =>
  media.flatMap(({ mime, url }) => (mime.startsWith('image/') && url ? [url] : []));

/** The note that the customer wrote when they bought the item, or an empty text. */
export async function loadNote(row: WarehouseRecord, retail: Pick<RetailOrderRepository, 'listInstructions'>): Promise<string> {
  const { orderId } = row;
  if (!orderId || !retail.listInstructions) throw new Error('ORDER_NOTE_UNAVAILABLE');
  return noteIn(await retail.listInstructions(orderId), row);
}

/** A destroyed parcel has the note of the item that was in it. */
const noteIn = (notes: RetailItemNote[], { id, retail }: WarehouseRecord) =>
  notes.find(({ itemId }) => itemId === (retail?.item.id ?? id))?.note ?? '';

/** Keeps the answer for each key. A failed request is forgotten, so that the next call tries again. */
function createMemory<Answer>() {
  const answers = new Map<string, Promise<Answer>>();
  return {
    ask(key: string, load: () => Promise<Answer>): Promise<Answer> {
      const known = answers.get(key);
      if (known) return known;
      const answer = load();
      answers.set(key, answer);
      answer.catch(() => {
        if (answers.get(key) === answer) answers.delete(key);
      });
      return answer;
    },
    forget: () => answers.clear(),
  };
}
