/*
 * Rebuilds the recipient, the parcel details and the customs declaration from the untyped
 * snapshots that an order carries. Each snapshot goes through objectOf, which accepts an object or
 * JSON text, and then through field checks that turn a bad value into undefined. A bad address
 * field is dropped on its own, but a declaration is accepted or refused as a whole:
 * capturedCustoms checks its head and declarationLine its items.
 */
import { isRecord, parseJsonBody } from '@/backend/client/json';
import { optionalText, record, text, trimmedText, type Wire } from '@/backend/client/wire';
import type { DeclaredCustoms, CustomsDeclarationItem, ShipmentCustomerSnapshot } from '@/core/contracts/shipping';
import { isDateTime } from '@/core/rules/dates';
import { isCount, isCurrency, isOptional } from '@/core/rules/values';

/** The customer's data that the backend stored with an order. Invalid fields are left out. */
export function capturedCustomerSnapshot(order: Wire): ShipmentCustomerSnapshot | undefined {
  const address = objectOf(order.addressSnapshot);
  if (!address) return undefined;
  // In a pair, the second name is read only if the first gives undefined, so recipientName wins
  // over recipient, and state over region.
  const snapshot = {
    recipient: filled(address.recipientName) ?? filled(address.recipient),
    phone: filled(address.phone),
    line1: filled(address.line1),
    city: filled(address.city),
    region: filled(address.state) ?? filled(address.region),
    postalCode: filled(address.postalCode),
    country: isCountry(address.country) ? address.country : undefined,
    packagingType: filled(address.packagingType),
    declaredValue: filled(address.declaredValue),
    declarationCurrency: filled(address.declarationCurrency),
    packingInstructions: trimmedText(order.remark, 4000),
    customsDeclaration: capturedDeclaration(address, order),
  };
  // If no field is usable, the caller gets undefined, not an object full of undefined values.
  return Object.values(snapshot).some((value) => value !== undefined) ? snapshot : undefined;
}

export const destinationCountry = (order: Wire): string => text(objectOf(order.addressSnapshot)?.country);

/** The lines of the platform's own declaration come from the warehouse's records, not from the address. */
function capturedDeclaration(address: Wire, order: Wire): DeclaredCustoms | undefined {
  const declared = capturedCustoms(address.customsDeclaration);
  // For SYSTEM, declared has no items at this point, because capturedCustoms refuses lines that
  // come from an address.
  if (record(address.customsDeclaration).mode !== 'SYSTEM') return declared;
  const recorded = record(objectOf(order.routeSnapshot)?.customerDeclaration);
  const isGenuine =
    recorded.mode === 'SYSTEM' && recorded.source === 'WAREHOUSE_RETAIL_PURCHASE_V1' && isDateTime(recorded.capturedAt);
  // If the recorded lines are absent or invalid, the empty declaration from the address is used,
  // so its mode and currency survive.
  return (isGenuine ? capturedCustoms(recorded, true) : undefined) ?? declared;
}

/** Returns the declaration, or undefined if any part of it is invalid. */
export function capturedCustoms(value: unknown, fromRoute = false): DeclaredCustoms | undefined {
  const { mode, currency, items } = record(value);
  const isKnown = mode === 'SYSTEM' || mode === 'SELF';
  if (!isKnown || !isCurrency(currency) || !Array.isArray(items) || items.length > 100) return undefined;
  // From an address, SYSTEM is valid only with an empty list. From the route, an empty list fails
  // below, where at least one line is needed.
  if (mode === 'SYSTEM' && !fromRoute) return items.length === 0 ? { mode, currency, items: [] } : undefined;

  const lines = items.flatMap((item) => declarationLine(item, mode === 'SELF' ? 200 : 1000) ?? []);
  const parcels = new Set(lines.map(({ parcelId }) => parcelId));
  // One bad line refuses everything: of three items, two valid ones give 2 against 3. A SYSTEM
  // declaration may also name each parcel only once, so the ids 5, 5, 6 give a set of 2 for 3
  // lines and are refused. SELF may repeat a parcel.
  const isWhole = lines.length > 0 && lines.length === items.length && (mode === 'SELF' || parcels.size === lines.length);
  return isWhole ? { mode, currency, items: lines } : undefined;
}

function declarationLine(value: unknown, longestName: number): CustomsDeclarationItem | undefined {
  const { parcelId, name, quantity, unitValue, weightGrams, originCountry } = record(value);
  // The parcel id stays text, since a number can't hold 19 digits exactly. For unitValue, "12.5"
  // passes and "12.34567" doesn't, while "0.00" fits the pattern but fails the check above zero.
  const valid =
    /^[1-9][0-9]{0,18}$/.test(text(parcelId)) &&
    text(name).trim() !== '' &&
    text(name).length <= longestName &&
    isCount(quantity) &&
    isCount(weightGrams) &&
    weightGrams <= 2_147_483_647 &&
    /^\d{1,12}(\.\d{1,4})?$/.test(text(unitValue)) &&
    Number(unitValue) > 0 &&
    isOptional(originCountry, (code) => code === '' || isCountry(code));
  if (!valid) return undefined;
  return {
    parcelId: text(parcelId),
    name: text(name),
    quantity: Number(quantity),
    unitValue: text(unitValue),
    weightGrams: Number(weightGrams),
    originCountry: optionalText(originCountry),
  };
}

const isCountry = (value: unknown): value is string => typeof value === 'string' && /^[A-Z]{2}$/.test(value);

const filled = (value: unknown) => trimmedText(value, 500);

/** Reads an object, or JSON text that contains one. */
function objectOf(value: unknown): Wire | undefined {
  const parsed = typeof value === 'string' ? parseJsonBody(value) : value;
  return isRecord(parsed) && !Array.isArray(parsed) ? parsed : undefined;
}
