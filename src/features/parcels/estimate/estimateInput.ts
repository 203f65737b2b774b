import type { DestinedEstimateRequest, FreightAttributeGroup, FreightCountry } from '@/core/contracts/shipping';

/** The fields of the calculator, as they were typed. */
export type EstimateInput = {
  destination: string;
  weight: string;
  length: string;
  width: string;
  height: string;
  attributeCodes: string[];
  remoteArea: boolean;
};

/** What the customer can choose from. */
export type EstimateChoices = { countries: FreightCountry[]; groups: FreightAttributeGroup[] };

export const DEFAULT_INPUT: EstimateInput = {
  destination: 'US',
  weight: '2.50',
  length: '30.0',
  width: '20.0',
  height: '15.0',
  attributeCodes: [],
  remoteArea: false,
};

/** Drops a country and attributes that aren't offered any more. */
export function withChoices(input: EstimateInput, { countries, groups }: EstimateChoices): EstimateInput {
  const isOffered = countries.some(({ code }) => code === input.destination);
  const codes = new Set(groups.flatMap(({ attributes }) => attributes.map(({ code }) => code)));
  return {
    ...input,
    destination: isOffered ? input.destination : (countries[0]?.code ?? ''),
    attributeCodes: input.attributeCodes.filter((code) => codes.has(code)),
  };
}

/** Returns undefined if a number is missing or not above 0, or if the country isn't offered. */
export function estimateRequest(input: EstimateInput, countries: readonly FreightCountry[]): DestinedEstimateRequest | undefined {
  const [weight = 0, length = 0, width = 0, height = 0] = [input.weight, input.length, input.width, input.height].map(Number);
  const isPositive = [weight, length, width, height].every((number) => Number.isFinite(number) && number > 0);
  const destination = input.destination.trim().toUpperCase();
  if (!isPositive || !countries.some(({ code }) => code === destination)) return undefined;
  return {
    originWarehouse: '',
    destinationCountry: destination,
    // adding a tiny part first, because 1.0005 × 1000 is a little less than 1000.5
    actualWeightGrams: Math.round(weight * 1000 + 1e-6),
    category: 'general',
    attributeCodes: input.attributeCodes,
    lengthCm: length,
    widthCm: width,
    heightCm: height,
    remoteArea: input.remoteArea,
  };
}

/** In cubic metres. */
export function volumeText({ length, width, height }: EstimateInput): string {
  const volume = (Number(length) * Number(width) * Number(height)) / 1_000_000;
  return Number.isFinite(volume) ? volume.toFixed(3) : '0.000';
}

export const contains = (typed: string, ...texts: (string | null | undefined)[]): boolean =>
  texts
    .map((text) => text ?? '')
    .join(' ')
    .toLowerCase()
    .includes(typed.trim().toLowerCase());
