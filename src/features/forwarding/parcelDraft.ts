import { fieldsOf, isText } from '@/core/rules/values';
import type { KeyValueStorage } from '@/core/state/storage';
import { CATEGORIES, EMPTY_PRE_ALERT, type PreAlertForm } from '@/features/forwarding/preAlert';
import type { StoredKey } from '@/platform/storedKeys';

/** Keeps an announcement on the phone until it is sent. The customer must confirm it again. */
export function createParcelDraft(customerId: string, storage: KeyValueStorage) {
  const key: StoredKey = `velmora.parcel-draft.${encodeURIComponent(customerId)}`;
  let sent: PreAlertForm | undefined;
  return {
    /** Undefined if there is none that can be read. */
    async load(): Promise<PreAlertForm | undefined> {
      try {
        const stored = fieldsOf(JSON.parse((await storage.getItem(key)) ?? 'null'));
        const { trackingNo, parcelName, declaredValueCny, category, note } = stored;
        const isValid = [trackingNo, parcelName, declaredValueCny, category, note].every(isText);
        if (!isValid || (category && !Object.hasOwn(CATEGORIES, String(category)))) return undefined;
        return { trackingNo, parcelName, declaredValueCny, category, note, hasConfirmed: false } as PreAlertForm;
      } catch {
        return undefined;
      }
    },

    async keep(form: PreAlertForm): Promise<void> {
      if (form === sent) return;
      const text = JSON.stringify({ ...form, hasConfirmed: false });
      await (text === EMPTY ? storage.removeItem(key) : storage.setItem(key, text));
    },

    /** The form stays on the page after it was sent, but it isn't a draft any more. */
    async finish(form: PreAlertForm): Promise<void> {
      sent = form;
      await storage.removeItem(key).catch(() => {});
    },
  };
}

const EMPTY = JSON.stringify(EMPTY_PRE_ALERT);
