import type { ShipmentQuote, ShipmentRoute, UnavailableRouteDetails } from '@/core/contracts/shipping';
import { type Language, texts } from '@/core/rules/texts';
import { packagingName } from '@/features/shipment/packaging/packagingTexts';

/** What is known about a route, whether it can carry the parcel or not. */
export const factsOf = (route: ShipmentRoute): Partial<ShipmentQuote> & Partial<UnavailableRouteDetails> =>
  (route.eligible ? route.quote : route.details) ?? {};

export const routeNameOf = (route: ShipmentRoute): string =>
  factsOf(route).routeName || (!route.eligible && route.routeName) || route.routeId;

/** The name for customers, if the carrier published one. */
export const routeTitle = (route: ShipmentRoute): string =>
  factsOf(route).channelDetails?.customerDetails?.title || routeNameOf(route);

/** Undefined when the carrier has published no usable days. */
export function transitDays({ etaDays }: Pick<ReturnType<typeof factsOf>, 'etaDays'>): string | undefined {
  const { minimum = 0, maximum = 0 } = etaDays ?? {};
  return minimum > 0 && maximum >= minimum ? `${minimum}–${maximum}` : undefined;
}

/** Any kind of carton is called a box. */
export const packagingLabel = (packagingType: string, language: Language): string =>
  /box|cardboard|carton/i.test(packagingType) ? routeTexts[language].box : packagingName(packagingType, language);

/** The backend names the parts of the freight with codes, such as "REMOTE_AREA". Nobody should have to read these. */
export function feeName(code: string, language: Language): string {
  if (code === 'FUEL_SURCHARGE') return routeTexts[language].fuel;
  const isCode = /^[A-Z][A-Z0-9_]*$/.test(code);
  return isCode ? code[0] + code.slice(1).toLowerCase().replaceAll('_', ' ') : code;
}

export const routeTexts = texts({
  fuel: ['Fuel surcharge', '燃油附加费'],
  box: ['Box', '纸箱'],
  transports: [
    { express: 'Express', air: 'Air', ocean: 'Ocean' },
    { express: '快递', air: '空运', ocean: '海运' },
  ],
  pendingTransit: ['Carrier confirmation pending', '待承运商确认'],
  estimated: ['Estimated shipping', '预估运费'],
  chargeableWeight: ['Chargeable weight', '计费重量'],
});
