import type { StoreApi } from 'zustand/vanilla';
import type { ShipmentQuote } from '@/core/contracts/shipping';
import type { CheckoutSources } from '@/features/shipment/checkout/checkoutSources';
import { isLocked, type ShipmentCheckoutState } from '@/features/shipment/checkout/checkoutState';
import type { CustomsDeclaration } from '@/features/shipment/customs/customsDeclaration';
import { saveCustomsDraft } from '@/features/shipment/customs/customsDraft';
import type { PackagingDetail } from '@/features/shipment/packaging/packagingDetail';
import { initialShipmentChoice, type ShipmentChoice, withoutInsurance } from '@/features/shipment/rules/choice';

/** Changes something that belongs to the shipment, unless it has been sent. */
export type Edit = (changes: (state: ShipmentCheckoutState) => Partial<ShipmentCheckoutState>) => void;

type Sources = Pick<CheckoutSources, 'customerId' | 'draftStorage'>;

/** What the customer chooses for the shipment: items, address, route, packaging, insurance, declaration and notes. */
export function createChoices(store: StoreApi<ShipmentCheckoutState>, edit: Edit, { customerId, draftStorage }: Sources) {
  return {
    toggle: (parcelId: string) =>
      edit(({ selectedIds }) => {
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
        const isReady = rows.some(({ id, selectable }) => id === parcelId && selectable);
        return isReady ? { selectedIds: new Set([...selectedIds, parcelId]), message: undefined } : {};
      }),

    chooseAddress: (addressId: string, addresses = store.getState().addresses) =>
      edit(({ lastCountry }) => ({
        addresses,
        addressId,
        lastCountry: addresses.find(({ id }) => id === addressId)?.countryCode || lastCountry,
        sheet: undefined,
      })),

    /** Keeps the earlier choices that the new route offers too. */
    chooseRoute: (quote: ShipmentQuote) =>
      edit(({ routeId, choice }) => {
        if (routeId === quote.routeId) return {};
        const base = initialShipmentChoice(quote);
        const offered = new Set(quote.services?.map(({ code }) => code));
        const kept = choice.serviceCodes.filter((code) => offered.has(code));
        return {
          routeId: quote.routeId,
          message: undefined,
          choice: {
            ...base,
            packagingType: quote.packagingTypes?.includes(choice.packagingType) ? choice.packagingType : base.packagingType,
            serviceCodes: [...new Set([...base.serviceCodes, ...kept])],
            declaredValue: choice.declaredValue,
          },
        };
      }),
    dropRoute: () => edit(({ choice }) => ({ routeId: '', choice: withoutInsurance(choice) })),

    choose: (choice: ShipmentChoice) => edit(() => ({ choice, message: undefined })),

    /** Takes or leaves one packaging or service. */
    choosePackaging: ({ packagingType, code }: PackagingDetail, isChosen: boolean) =>
      edit(({ choice }) => {
        if (packagingType) {
          const isCurrent = choice.packagingType === packagingType;
          return { choice: { ...choice, packagingType: isChosen ? packagingType : isCurrent ? '' : choice.packagingType } };
        }
        const others = choice.serviceCodes.filter((each) => each !== code);
        const isNew = others.length === choice.serviceCodes.length;
        if (isChosen && !isNew) return {};
        return { choice: { ...choice, serviceCodes: isChosen && code ? [...others, code] : others } };
      }),

    setCustomsMode: (mode: CustomsDeclaration['mode']) =>
      edit(({ customs }) => {
        const { confirmedKey: _, ...unconfirmed } = customs;
        return {
          customs: mode === customs.mode ? customs : { ...unconfirmed, mode },
          ...(mode === 'SELF' && { sheet: 'customs' }),
        };
      }),

    /** Throws when the declaration can't be stored, so that the sheet stays open with what was typed. */
    async saveCustoms(customs: CustomsDeclaration) {
      const state = store.getState();
      if (isLocked(state)) return;
      if (state.restoreFailed) throw new Error('CUSTOMS_RESTORE_REQUIRED');
      await saveCustomsDraft(draftStorage, customerId, customs);
      edit(({ choice }) => ({
        customs,
        choice: customs.mode === 'SELF' && customs.confirmedKey ? { ...choice, declaredValue: valueOf(customs) } : choice,
        sheet: undefined,
      }));
    },

    setInstructions: (instructions: string) => edit(() => ({ instructions, sheet: undefined })),
    setItemNote: (parcelId: string, note: string) =>
      edit(({ itemNotes }) => ({ itemNotes: new Map(itemNotes).set(parcelId, note) })),
  };
}

/** The value of all lines, such as "120.5". */
const valueOf = ({ items }: CustomsDeclaration): string =>
  String(Number(items.reduce((sum, { quantity, unitValue }) => sum + quantity * Number(unitValue), 0).toFixed(4)));
