/*
 * Maps the names that the backend gives to packaging and services to pictures, Chinese names and
 * explanations. Outer packaging is recognised by patterns in its name, while a service must match
 * a key of `KNOWN_SERVICES` once `keyOf` has normalised it. A name that nothing matches stays
 * usable: it is shown unchanged, without a built-in picture or an introduction.
 */
import type { ImageSource } from 'expo-image';
import type { ShipmentService } from '@/core/contracts/shipping';
import type { Language } from '@/core/rules/texts';
import { packagingAssets } from '@/ui/assets/packaging';

/**
 * A number is a bundled asset, and an object such as `{ uri }` points to a remote picture.
 */
type Picture = number | ImageSource;

/** The built-in picture of an outer packaging. The backend's names differ, such as "5_Layer Box" and "5-layer box". */
export function packagingImage(name: string): Picture | undefined {
  // With the separators turned into spaces, "5_Layer Box" becomes "5 layer box" and "5-layer box"
  // becomes the same, so one pattern fits both. `\s*` accepts "5layer" as well.
  const words = name.toLowerCase().replace(/[_-]/g, ' ');
  if (words.includes('mailer')) return packagingAssets['soft-mailer'];
  if (/7\s*layer|hard cardboard/.test(words)) return packagingAssets['corrugated-7'];
  if (/5\s*layer|soft cardboard/.test(words)) return packagingAssets['corrugated-5'];
  return undefined;
}

/**
 * Works on the raw name, so the pattern itself has to allow spaces, underscores and hyphens
 * between the digit and the word.
 */
export const isFiveLayer = (name: string): boolean => /5[\s_-]*layer/i.test(name);
const isSevenLayer = (name: string): boolean => /7[\s_-]*layer/i.test(name);

/**
 * The service's own picture goes first. A missing or empty `imageUrl` falls back to the built-in
 * one, and an unknown name gives undefined.
 */
export const serviceImage = ({ name, imageUrl }: ShipmentService): Picture | undefined =>
  imageUrl ? { uri: imageUrl } : KNOWN_SERVICES.get(keyOf(name))?.[0];

/**
 * Lookups must go through this, or a stray space or capital letter would miss the entry.
 */
const keyOf = (name: string) => name.trim().toLowerCase();

/**
 * The keys must be lower case and without outer spaces, because `keyOf` brings names into that
 * form before the lookup. A key with a capital letter would not be found.
 */
const KNOWN_SERVICES = new Map<string, [picture: number, chinese: string]>([
  ['parcel bubble cushioning', [packagingAssets['bubble-wrap'], '气泡膜缓冲']],
  ['moisture barrier bag', [packagingAssets['moisture-bag'], '防潮袋']],
  ['stretch film', [packagingAssets['stretch-film'], '缠绕膜']],
  ['tape reinforcement', [packagingAssets['parcel-reinforcement'], '胶带加固']],
  ['corner protectors (set of 8)', [packagingAssets['corner-protection'], '护角（8 个）']],
  ['epe foam filling', [packagingAssets['epe-foam-filling'], '珍珠棉填充']],
  ['edge reinforcement', [packagingAssets['edge-reinforcement'], '边缘加固']],
  ['corrugated dividers', [packagingAssets['parcel-corrugated-dividers'], '瓦楞隔板']],
  ['honeycomb dividers', [packagingAssets['parcel-honeycomb-dividers'], '蜂窝隔板']],
  ['box-in-box protection', [packagingAssets['parcel-box-in-box'], '箱中箱保护']],
  ['wooden frame', [packagingAssets['parcel-wooden-frame'], '木架']],
  ['wooden crate', [packagingAssets['parcel-wooden-crate'], '木箱']],
  ['pallet base', [packagingAssets['parcel-pallet'], '托盘底座']],
]);

/** The backend has only English names for packaging and its services. Those that we know get a Chinese one. */
export function packagingName(name: string, language: Language): string {
  if (language === 'en') return name;
  if (/mailer/i.test(name)) return '软质快递袋';
  if (isFiveLayer(name)) return '五层瓦楞纸箱';
  if (isSevenLayer(name)) return '七层瓦楞纸箱';
  // An unknown name comes back as it was, and an empty one stays empty. The breakdown relies on
  // this to show its text for standard packing instead.
  return KNOWN_SERVICES.get(keyOf(name))?.[1] ?? name;
}

/** Explains a known outer packaging. */
export function outerPackagingIntroduction(name: string, language: Language): string | undefined {
  // The tests and their order are those of `packagingName`, so the name and the explanation
  // describe the same kind of packaging.
  if (/mailer/i.test(name)) return MAILER[language];
  if (isFiveLayer(name)) return FIVE_LAYERS[language];
  return isSevenLayer(name) ? SEVEN_LAYERS[language] : undefined;
}

/**
 * This text and the two below are keyed by language code and read with `[language]`, so each needs
 * an entry for every language.
 */
const MAILER = {
  en: 'A light, flexible bag made of plain film, for a small shipment of clothes or other soft items. Our staff open the bag, slide the folded items in and keep the edge clear. They let the air out without a vacuum, remove the strip from the glue and press the whole seal. It is a single bag: it has no bubble lining and no stiff walls.',
  zh: '轻便柔软的单层薄膜袋，适合少量衣物等软质商品合并发货。工作人员打开袋子，放入折叠好的商品，保持封口处干净；排出多余空气（不抽真空），撕下胶条保护层并压紧整条封口。此包装仅为单层外袋，没有气泡内衬，也没有硬质箱壁。',
};
const FIVE_LAYERS = {
  en: 'A double-wall carton for the whole shipment. Its wall has three flat layers of paper and two wavy layers between them. Our staff fold the carton along its creases, tape its base, put in the cushioned items, close the flaps and tape the seams. It is a stiff outer shell. The items in it are not packed again one by one.',
  zh: '用于整票商品的双瓦楞纸箱，箱壁由三层平面纸和两层瓦楞芯纸组成。工作人员沿折痕成型，封好箱底，放入已做支撑的商品，合上箱盖并用胶带封住接缝。它是硬质外箱，不会逐件重新包装箱内商品。',
};
const SEVEN_LAYERS = {
  en: 'A triple-wall carton for items that need a stronger shell. Its wall has four flat layers of paper with three wavy layers between them. Our staff fold the carton, support its base, load the items, close the flaps and tape them. The carton itself is made of this board: it is not a thin box with loose sheets in it, and it is not a box inside another box.',
  zh: '三瓦楞纸板制成的外箱，适合需要更坚固外壳的商品；箱壁由四层平面纸与三层瓦楞芯纸交替组成。工作人员将纸箱成型并加固箱底，装入商品，合上箱盖后用胶带封好。纸箱本身即为七层纸板，并非在薄箱内放置散装纸板，也不同于箱中箱包装。',
};
