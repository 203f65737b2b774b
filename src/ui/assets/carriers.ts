import { type Picture, pictures } from './picture';

/** Marks of carriers by their name in lower case. Use `get`, because names come from outside. They are letters of our own. */
export const shipmentCarrierLogos: ReadonlyMap<string, Picture> = new Map([
  ['ups', require('@assets/marks/carriers/ups.webp')],
  ['fedex', require('@assets/marks/carriers/fedex.webp')],
  ['dhl', require('@assets/marks/carriers/dhl.webp')],
  ['ems', require('@assets/marks/carriers/ems.webp')],
  ['yunexpress', require('@assets/marks/carriers/yunexpress.webp')],
  ['velmora', require('@assets/marks/carriers/velmora.webp')],
]);

export const carrierAssets = pictures({
  plane: require('@assets/icons/plane-16.webp'),
  info: require('@assets/icons/info-13.webp'),
  chevron: require('@assets/icons/chevron-right-12.webp'),
});

type Mark = { source: Picture; width: number; height: number };

/** Marks of insurers by their name in lower case, with the size at which their letters are as large as a title. */
export const insurerLogos: ReadonlyMap<string, Mark> = new Map([
  ['velmora', { source: require('@assets/marks/insurers/velmora.webp'), width: 109, height: 24 }],
  ['ping an p&c', { source: require('@assets/marks/insurers/ping-an.webp'), width: 94, height: 24 }],
  ['picc', { source: require('@assets/marks/insurers/picc.webp'), width: 65, height: 24 }],
  ['cpic', { source: require('@assets/marks/insurers/cpic.webp'), width: 65, height: 24 }],
  ['aig', { source: require('@assets/marks/insurers/aig.webp'), width: 55, height: 24 }],
  ['chubb', { source: require('@assets/marks/insurers/chubb.webp'), width: 83, height: 24 }],
]);
