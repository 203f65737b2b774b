import type { ImageSource } from 'expo-image';

/** One packaging or service, for the sheet that explains it. It has either a `packagingType` or a `code`. */
export type PackagingDetail = {
  title: string;
  image?: number | ImageSource;
  packagingType?: string;
  code?: string;
  selected: boolean;
  /** The chosen route demands this service. */
  required?: boolean;
  introduction?: string;
  description?: string;
  videoUrl?: string;
  videoPosterUrl?: string;
  pricingDescription?: string;
  price: string;
};
