// Only data, without app code: the sandbox sells the same products, and is not part of the app.
import type { CatalogCategory, Product, ProductCategory } from '@/core/contracts/catalog';

/** Here every product has these fields. In a real shop they can be missing. */
export type MockProduct = Product & {
  /**
   * Describes the same category as the field below, but as an object with id, slug and path. Both
   * are filled from one value in the row, so they agree.
   */
  primaryCategory: ProductCategory;
  category: string;
  rating: number;
  /**
   * One number for the whole product, shared by its variants: the 57 pairs of sneakers cover US 8
   * and US 9 together.
   */
  stockQuantity: number;
};

/**
 * These codes also serve as the displayed names, and in lower case as slugs and as part of the
 * ids. A new code must be added to the list below as well, or its products would point to a
 * category that doesn't exist.
 */
type CategoryCode = 'Electronics' | 'Home' | 'Fashion' | 'Outdoor';

/**
 * The position becomes the sortOrder, from 0 for Electronics to 3 for Outdoor.
 */
const CATEGORY_CODES: CategoryCode[] = ['Electronics', 'Home', 'Fashion', 'Outdoor'];

/**
 * The id, such as demo-category-home, is built in the same way for each product's primaryCategory.
 * Change both together, or products lose the link to their category. All categories are at the top
 * level, so the path holds only their own code.
 */
export const MOCK_CATALOG_CATEGORIES: CatalogCategory[] = CATEGORY_CODES.map((code, sortOrder) => ({
  id: `demo-category-${code.toLowerCase()}`,
  parentId: null,
  code,
  slug: code.toLowerCase(),
  nameZh: code,
  nameEn: code,
  description: '',
  iconRef: null,
  sortOrder,
  status: 'ACTIVE',
  navigationVisible: true,
  path: [code],
  version: 1,
}));

/**
 * The position gives each value its meaning, and neighbours of the same type can be swapped
 * without a type error, such as price, rating and stock. Prices are in US cents: 9900 is 99
 * dollars. Each product has one option with two values.
 */
type Row = [
  slug: string,
  title: string,
  category: CategoryCode,
  priceMinor: number,
  rating: number,
  stockQuantity: number,
  tags: string[],
  option: string,
  firstValue: string,
  secondValue: string,
];

// oxfmt-ignore
const ROWS: Row[] = [
  ['classic-canvas-sneakers', 'Classic Canvas Sneakers', 'Fashion', 9900, 4.7, 57, ['sneakers', 'canvas', 'unisex'], 'Size', 'US 8', 'US 9'],
  ['compact-mechanical-keyboard', 'Compact Mechanical Keyboard', 'Electronics', 8000, 4.7, 31, ['keyboard', 'workspace', 'usb-c'], 'Switch', 'Linear', 'Tactile'],
  ['portable-gan-charger', 'Portable GaN Charger', 'Electronics', 4900, 4.6, 58, ['charger', 'travel', 'usb-c'], 'Power', '65W', '100W'],
  ['smart-desk-light', 'Smart Desk Light', 'Electronics', 6400, 4.5, 24, ['lighting', 'workspace', 'smart-home'], 'Finish', 'Black', 'Silver'],
  ['velmora-pocket-camera', 'Velmora Pocket Camera', 'Electronics', 5500, 4.4, 47, ['camera', 'photography', 'portable'], 'Finish', 'Signal Yellow', 'Graphite'],
  ['magnetic-wireless-power-bank', 'Magnetic Wireless Power Bank', 'Electronics', 5900, 4.6, 39, ['battery', 'wireless', 'travel'], 'Capacity', '5000mAh', '10000mAh'],
  ['ceramic-pour-over-set', 'Ceramic Pour Over Set', 'Home', 4800, 4.8, 28, ['coffee', 'kitchen', 'ceramic'], 'Glaze', 'Chalk', 'Charcoal'],
  ['linen-cushion-cover-pair', 'Linen Cushion Cover Pair', 'Home', 3600, 4.5, 65, ['linen', 'living-room', 'textile'], 'Color', 'Oat', 'Olive'],
  ['modular-desk-organizer', 'Modular Desk Organizer', 'Home', 4200, 4.6, 34, ['storage', 'workspace', 'modular'], 'Material', 'Oak', 'Walnut'],
  ['soft-loop-bath-mat', 'Soft Loop Bath Mat', 'Home', 3900, 4.4, 52, ['bathroom', 'textile', 'soft'], 'Size', 'Small', 'Large'],
  ['stackable-storage-crates', 'Stackable Storage Crates', 'Home', 5200, 4.7, 44, ['storage', 'stackable', 'utility'], 'Color', 'Butter', 'Black'],
  ['minimal-wall-clock', 'Minimal Wall Clock', 'Home', 4500, 4.3, 21, ['clock', 'decor', 'minimal'], 'Frame', 'Natural', 'Black'],
  ['heavyweight-boxy-tee', 'Heavyweight Boxy Tee', 'Fashion', 3200, 4.7, 73, ['tee', 'cotton', 'unisex'], 'Size', 'M', 'L'],
  ['utility-crossbody-bag', 'Utility Crossbody Bag', 'Fashion', 5600, 4.8, 36, ['bag', 'utility', 'travel'], 'Color', 'Black', 'Khaki'],
  ['relaxed-tapered-trousers', 'Relaxed Tapered Trousers', 'Fashion', 6900, 4.6, 48, ['trousers', 'relaxed', 'everyday'], 'Waist', '30', '32'],
  ['velmora-wireless-headphones', 'Wireless Noise Cancelling Headphones', 'Electronics', 6900, 4.8, 42, ['audio', 'wireless', 'travel'], 'Color', 'Midnight', 'Sand'],
  ['recycled-knit-cap', 'Recycled Knit Cap', 'Fashion', 2800, 4.4, 62, ['cap', 'recycled', 'winter'], 'Color', 'Mustard', 'Navy'],
  ['everyday-overshirt', 'Everyday Overshirt', 'Fashion', 7400, 4.5, 29, ['shirt', 'layering', 'cotton'], 'Size', 'M', 'L'],
  ['packable-rain-shell', 'Packable Rain Shell', 'Outdoor', 8900, 4.8, 33, ['rain', 'packable', 'hiking'], 'Size', 'M', 'L'],
  ['insulated-trail-bottle', 'Insulated Trail Bottle', 'Outdoor', 3800, 4.7, 69, ['bottle', 'insulated', 'trail'], 'Volume', '600ml', '900ml'],
  ['folding-camp-stool', 'Folding Camp Stool', 'Outdoor', 4600, 4.5, 41, ['camping', 'folding', 'seat'], 'Color', 'Yellow', 'Black'],
  ['compact-picnic-blanket', 'Compact Picnic Blanket', 'Outdoor', 4900, 4.6, 37, ['picnic', 'water-resistant', 'portable'], 'Pattern', 'Grid', 'Solid'],
  ['solar-camp-lantern', 'Solar Camp Lantern', 'Outdoor', 5700, 4.7, 26, ['solar', 'lighting', 'camping'], 'Light', 'Warm', 'Neutral'],
  ['waterproof-dry-bag', 'Waterproof Dry Bag', 'Outdoor', 4400, 4.5, 46, ['waterproof', 'bag', 'paddling'], 'Volume', '10L', '20L'],
];

/** In the shop's order. A product gets its id when the shop is created. */
export const CATALOG_SEED: Omit<MockProduct, 'id'>[] = ROWS.map((row, index) => {
  // The rest element collects the two option values, and each becomes a variant.
  const [slug, title, category, priceMinor, rating, stockQuantity, tags, option, ...values] = row;
  // SKUs come from the position of the row: the first one gives SKU-001-1 and SKU-001-2. Add new
  // rows at the end, because a row in between would shift the SKUs after it. Every third product,
  // starting with the first, also gets an original price 2000 higher, so the sneakers show 11900
  // beside 9900. The others don't have the field at all, since spreading false adds nothing.
  return {
    slug,
    title,
    imageUrl: productImage(slug),
    imageKey: category.toLowerCase(),
    priceMinor,
    ...(index % 3 === 0 && { originalPriceMinor: priceMinor + 2000 }),
    currency: 'USD',
    category,
    primaryCategory: {
      id: `demo-category-${category.toLowerCase()}`,
      code: category,
      slug: category.toLowerCase(),
      name: category,
      path: [category],
    },
    rating,
    tags,
    stockQuantity,
    variants: values.map((value, position) => ({
      sku: `SKU-${String(index + 1).padStart(3, '0')}-${position + 1}`,
      name: option,
      value,
    })),
  };
});

/**
 * Each slug needs a JPEG of the same name in this folder: minimal-wall-clock gives
 * /images/products/minimal-wall-clock.jpg. Renaming a slug therefore means renaming its picture.
 */
export function productImage(slug: string): string {
  return `/images/products/${slug}.jpg`;
}
