import type { DestinedEstimateRequest, FreightAttributeGroup, FreightCountry } from '@/core/contracts/shipping';
import { amountProblem, decimalFromInput } from '@/core/rules/amountInput';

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

/** The fields with numbers, from top to bottom. */
export const MEASURES = ['weight', 'length', 'width', 'height'] as const;

const EXACT = { decimals: 4 };

export const checkMeasures = (input: EstimateInput): Partial<Record<keyof EstimateInput, string>> =>
  Object.fromEntries(MEASURES.map((name) => [name, amountProblem(input[name], 'en', EXACT)]));

/** 0 for a text that isn't a number. */
const measure = (typed: string) => Number(decimalFromInput(typed, EXACT) ?? 0);

/** Returns undefined if a number is missing or not above 0, or if the country isn't offered. */
export function estimateRequest(input: EstimateInput, countries: readonly FreightCountry[]): DestinedEstimateRequest | undefined {
  const [weight = 0, length = 0, width = 0, height = 0] = MEASURES.map((name) => measure(input[name]));
  const destination = input.destination.trim().toUpperCase();
  if (weight * length * width * height === 0 || !countries.some(({ code }) => code === destination)) return undefined;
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
export const volumeText = ({ length, width, height }: EstimateInput): string =>
  ((measure(length) * measure(width) * measure(height)) / 1_000_000).toFixed(3);

export const contains = (typed: string, ...texts: (string | null | undefined)[]): boolean =>
  texts
    .map((text) => text ?? '')
    .join(' ')
    .toLowerCase()
    .includes(typed.trim().toLowerCase());
