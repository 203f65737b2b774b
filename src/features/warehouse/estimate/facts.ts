/*
 * Holds the texts of the package estimate and turns an estimate into pairs of label and value. The
 * sheet and the summary both draw these pairs, so they show the same rows in the same order. The
 * estimate may be partial, which lets the summary show its rows before anything has loaded.
 */
import type { PackageEstimate } from '@/core/contracts/warehouse';
import { texts } from '@/core/rules/texts';
import { kilograms } from '@/core/rules/weight';

/**
 * The sheet and the summary use the labels of the facts as React keys, so those labels must differ
 * from each other within a language. The number in tooMany repeats MAX_PARCELS from
 * estimateRows.ts, and the two must change together.
 */
export const estimateTexts = texts({
  title: ['Package Estimation', '包裹预估'],
  done: ['Done', '完成'],
  close: ['Close package estimation', '关闭包裹预估'],
  open: ['Package estimate', '包裹预估'],
  calculating: ['Calculating package estimate', '计算包裹预估'],
  retry: ['Retry', '重试'],
  retryEstimate: ['Retry package estimation', '重试包裹预估'],
  empty: ['Select items to calculate your package estimate.', '选择商品以计算包裹预估。'],
  explanation: [
    'Calculated from selected quantities and current package measurements, arranged together with rotation. Extra wrapping and changes from unpacking are not included. Final dimensions are measured after packing.',
    '按所选商品数量和当前包裹实测尺寸旋转排列估算。额外包裹防护和拆包造成的变化不在此尺寸预估内，最终尺寸以仓库打包后实测为准。',
  ],
  failed: [
    "Package estimation is unavailable. Check the selected items' warehouse measurements and try again.",
    '暂时无法获取包裹预估，请核对所选商品的实测尺寸后重试。',
  ],

  tooMany: ['You can estimate up to 100 parcels at once. Deselect some.', '一次最多可预估 100 个包裹，请取消部分选择。'],
  items: ['Selected items', '所选商品'],
  itemWeight: ['Combined item weight', '商品合计重量'],
  packing: ['Added packing material', '预估包装材料'],
  packedWeight: ['Estimated packed weight', '预估打包重量'],
  length: ['Estimated length', '预估长'],
  width: ['Estimated width', '预估宽'],
  height: ['Estimated height', '预估高'],
  volume: ['Estimated volume', '预估体积'],
});

/** The rows of an estimate. An unknown value is a dash. */
export function estimateFacts(estimate: Partial<PackageEstimate>, text: (typeof estimateTexts)['en']) {
  // Only undefined gives a dash here. A weight of 0 is a real value, as for an empty selection.
  const grams = (weight?: number) => (weight === undefined ? '—' : `${kilograms(weight)} kg`);
  // Unlike a weight, a length of 0 counts as unknown, just like null: 30 gives "30 cm" and 0 gives
  // a dash. The volume below follows the same rule.
  const centimetres = (length?: number | null) => (length ? `${length} cm` : '—');
  const { selectedItems, volumeCubicMeters } = estimate;
  return [
    [text.items, String(selectedItems ?? '—')],
    [text.itemWeight, grams(estimate.itemWeightGrams)],
    [text.packing, grams(estimate.packingMaterialWeightGrams)],
    [text.packedWeight, grams(estimate.packedWeightGrams)],
    [text.length, centimetres(estimate.lengthCm)],
    [text.width, centimetres(estimate.widthCm)],
    [text.height, centimetres(estimate.heightCm)],
    [text.volume, volumeCubicMeters ? `${volumeCubicMeters} m³` : '—'],
  ] as const;
}
