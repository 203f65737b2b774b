/*
 * Turns the customer's decisions into changes of the checkout state. They go through edit, which
 * ignores them once the shipment has been sent. Packaging, services and notes are also written to
 * the draft storage right after the change, while a declaration is stored first and enters the
 * state afterwards. Wishes are kept apart from the choice, so that another route can be given a
 * choice made from them.
 */
import type { StoreApi } from 'zustand/vanilla';
import { createQueue } from '@/core/async/queue';
import type { ShipmentQuote } from '@/core/contracts/shipping';
import type { CheckoutSources } from '@/features/shipment/checkout/checkoutSources';
import { chosenQuote, isLocked, type ShipmentCheckoutState } from '@/features/shipment/checkout/checkoutState';
import { saveUnfinished } from '@/features/shipment/checkout/unfinished';
import type { CustomsDeclaration } from '@/features/shipment/customs/customsDeclaration';
import { saveCustomsDraft } from '@/features/shipment/customs/customsDraft';
import type { PackagingDetail } from '@/features/shipment/packaging/packagingDetail';
import { changedWishes, choiceOn, type ShipmentChoice } from '@/features/shipment/rules/choice';

/** Changes something that belongs to the shipment, unless it has been sent. */
export type Edit = (changes: (state: ShipmentCheckoutState) => Partial<ShipmentCheckoutState>) => void;

type Sources = Pick<CheckoutSources, 'customerId' | 'draftStorage'>;

/** What the customer chooses for the shipment: items, address, route, packaging, insurance, declaration and notes. */
export function createChoices(store: StoreApi<ShipmentCheckoutState>, edit: Edit, { customerId, draftStorage }: Sources) {
  const customsSaves = createQueue();

  /** For what the customer should not have to enter again. */
  const editAndKeep: Edit = (changes) => {
    // The state is read after the edit, so that the stored copy contains the change. Nobody waits
    // for the write.
    edit(changes);
    const state = store.getState();
    void saveUnfinished(draftStorage, customerId, state, state.selectedIds);
  };

  // The callback still sees the old choice in the state, and comparing it with the new one shows
  // which wishes have changed.
  const choose = (choice: ShipmentChoice) =>
    editAndKeep((state) => ({
      choice,
      wishes: changedWishes(state.wishes, state.choice, choice, chosenQuote(state)?.currency),
      message: undefined,
    }));

  return {
    toggle: (parcelId: string) =>
      edit(({ selectedIds }) => {
        // Works on a copy, because a set changed in place would look unchanged to whoever compares
        // states. delete returns false if the id wasn't there: from {a, b}, toggling b gives {a},
        // and toggling it again gives {a, b}.
        const ids = new Set(selectedIds);
        if (!ids.delete(parcelId)) ids.add(parcelId);
        return { selectedIds: ids, message: undefined };
      }),

    /** Takes out an item that the chosen route can't carry. */
    removeItem: (parcelId: string) =>
      edit(({ selectedIds }) => ({
        selectedIds: new Set([...selectedIds].filter((id) => id !== parcelId)),
        message: undefined,
      })),
    /** Brings back an item that the customer took out because of a route. */
    restoreItem: (parcelId: string) =>
      edit(({ rows, selectedIds }) => {
        // The item can have left the warehouse list or become unselectable since it was taken out.
        // Then nothing changes, and the message stays too.
        const isReady = rows.some(({ id, selectable }) => id === parcelId && selectable);
        return isReady ? { selectedIds: new Set([...selectedIds, parcelId]), message: undefined } : {};
      }),

    // A caller that has just changed the address book passes the new list, so that list and choice
    // change together. If the id isn't in it, the last country stays.
    chooseAddress: (addressId: string, addresses = store.getState().addresses) =>
      edit(({ lastCountry }) => ({
        addresses,
        addressId,
        lastCountry: addresses.find(({ id }) => id === addressId)?.countryCode || lastCountry,
        sheet: undefined,
      })),

    // Pressing the chosen route again must not rebuild the choice, so it changes nothing.
    chooseRoute: (quote: ShipmentQuote) =>
      edit(({ routeId, wishes }) =>
        routeId === quote.routeId ? {} : { routeId: quote.routeId, message: undefined, choice: choiceOn(quote, wishes) },
      ),
    dropRoute: () => edit(({ wishes }) => ({ routeId: '', choice: choiceOn(undefined, wishes) })),

    choose,

    /** Takes or leaves one packaging or service. */
    choosePackaging({ packagingType, code }: PackagingDetail, isChosen: boolean) {
      const { choice } = store.getState();
      // There is one packaging type at a time. Leaving a type that isn't the chosen one is
      // ignored, otherwise it would clear the other one.
      if (packagingType) {
        if (isChosen || choice.packagingType === packagingType)
          choose({ ...choice, packagingType: isChosen ? packagingType : '' });
      } else if (code && choice.serviceCodes.includes(code) !== isChosen) {
        const others = choice.serviceCodes.filter((each) => each !== code);
        choose({ ...choice, serviceCodes: isChosen ? [...others, code] : others });
      }
    },

    setCustomsMode: (mode: CustomsDeclaration['mode']) =>
      edit(({ customs }) => {
        // A confirmation doesn't outlast a change of mode: without its key, customsStatus is
        // undefined until the customer confirms again. Choosing SELF a second time keeps the key
        // and just opens the sheet.
        const { confirmedKey: _, ...unconfirmed } = customs;
        return {
          customs: mode === customs.mode ? customs : { ...unconfirmed, mode },
          ...(mode === 'SELF' && { sheet: 'customs' }),
        };
      }),

    /** Throws when the declaration can't be stored, so that the sheet stays open with what was typed. */
    saveCustoms: (customs: CustomsDeclaration) =>
      customsSaves(async () => {
        // Read when the save gets its turn, not when it was requested, because the shipment can
        // have been sent in between.
        const state = store.getState();
        if (isLocked(state)) return;
        // The saved declaration couldn't be read, and storing this one would overwrite it unseen.
        if (state.restoreFailed) throw new Error('CUSTOMS_RESTORE_REQUIRED');
        await saveCustomsDraft(draftStorage, customerId, customs);
        edit(() => ({ customs }));
      }),

    setInstructions: (instructions: string) => editAndKeep(() => ({ instructions })),
    setItemNote: (parcelId: string, note: string) =>
      editAndKeep(({ itemNotes }) => ({ itemNotes: new Map(itemNotes).set(parcelId, note) })),
  };
}
