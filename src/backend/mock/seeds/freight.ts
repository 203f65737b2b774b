/*
 * Holds the shipping routes with their limits and tariffs, and the attributes that describe what
 * kind of goods a parcel contains. The routes are complete objects made by spreading the shared
 * fields first, so a route can replace one of them by naming it after the spread. That spread is
 * shallow: the routes share a single countries array, and changing it through one route changes it
 * for the others.
 */
import type { FreightAttributeGroup } from '@/core/contracts/shipping';
import type { FreightRoute } from '@/core/rules/freight';

/** The same for all routes: the warehouse, the countries and the weight steps of 500 g. */
const COMMON = {
  currency: 'CNY',
  originWarehouse: 'shenzhen',
  countries: ['US', 'GB', 'CA', 'AU'],
  firstWeightGrams: 500,
  additionalWeightGrams: 500,
};

/**
 * From economy to express the weight and size limits and the prices rise while the delivery time
 * falls. Electronics need at least standard, and 'restricted' goods need express. The surcharge is
 * in basis points, so 500 is 5%.
 */
export const FREIGHT_ROUTES: FreightRoute[] = [
  {
    ...COMMON,
    id: 'economy',
    name: 'Economy',
    maximumWeightGrams: 20000,
    maximumDimensionsCm: { length: 90, width: 70, height: 70 },
    allowedCategories: ['general', 'fashion'],
    divisor: 6000,
    firstPriceMinor: 900,
    additionalPriceMinor: 260,
    etaDays: { minimum: 12, maximum: 20 },
    fuelSurchargeBps: 500,
    remoteFeeMinor: 500,
  },
  {
    ...COMMON,
    id: 'standard',
    name: 'Standard',
    maximumWeightGrams: 30000,
    maximumDimensionsCm: { length: 100, width: 80, height: 80 },
    allowedCategories: ['general', 'electronics', 'fashion'],
    divisor: 6000,
    firstPriceMinor: 1200,
    additionalPriceMinor: 350,
    etaDays: { minimum: 7, maximum: 12 },
    fuelSurchargeBps: 800,
    remoteFeeMinor: 500,
  },
  {
    ...COMMON,
    id: 'express',
    name: 'Express',
    maximumWeightGrams: 50000,
    maximumDimensionsCm: { length: 120, width: 100, height: 100 },
    allowedCategories: ['general', 'electronics', 'fashion', 'restricted'],
    divisor: 5000,
    firstPriceMinor: 1900,
    additionalPriceMinor: 520,
    etaDays: { minimum: 3, maximum: 6 },
    fuelSurchargeBps: 1200,
    remoteFeeMinor: 700,
  },
];

export const FREIGHT_ATTRIBUTES: FreightAttributeGroup[] = [
  {
    code: 'GENERAL',
    name: '普通商品',
    attributes: [
      {
        code: 'GENERAL_GOODS',
        name: '普通商品',
        description: '不含敏感属性的日常用品',
        sensitive: false,
        sortOrder: 10,
      },
    ],
  },
  {
    code: 'OTHER',
    name: 'Other',
    attributes: [
      {
        code: 'REPLICA_BRAND',
        name: 'Restricted goods',
        description: 'Branded, liquid, powder or other sensitive goods',
        sensitive: true,
        sortOrder: 10,
      },
    ],
  },
];
