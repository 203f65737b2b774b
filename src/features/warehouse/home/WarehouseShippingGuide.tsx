/*
 * Shows a fixed guide in the customer's language: a list of headings with one paragraph each,
 * inside a detail sheet. Nothing is loaded and no state is kept; `onClose` is the only way back to
 * the caller. The section about freight adjustments has its own constant, which is put into the
 * section list of both languages, so its wording is kept in one place.
 */
import { StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { SheetBody, sheet } from '@/features/warehouse/sheets/sheetParts';
import { useTexts } from '@/ui/hooks/useTexts';
import { WarehouseDetailSheet } from '@/ui/warehouse/WarehouseDetailSheet';

/** Explains international shipping and its costs. */
export function WarehouseShippingGuide({ onClose }: { onClose(): void }) {
  // The titles in `text.sections` also serve as React keys, so no two sections of one language may
  // have the same title.
  const text = useTexts(TEXTS);
  return (
    <WarehouseDetailSheet title={text.title} actionLabel={text.done} closeLabel={text.close} onClose={onClose}>
      <SheetBody style={styles.sections}>
        {text.sections.map(([title, paragraph]) => (
          <View key={title} style={styles.section}>
            <Text role="heading" style={sheet.strong}>
              {title}
            </Text>
            <Text style={sheet.quiet}>{paragraph}</Text>
          </View>
        ))}
      </SheetBody>
    </WarehouseDetailSheet>
  );
}

/**
 * Heading first, then paragraph. The rendering takes the pair apart by position, so swapped texts
 * would still compile.
 */
type Section = readonly [title: string, paragraph: string];

/** Also for the shipment checkout. */
const FREIGHT_ADJUSTMENTS = texts<{ section: Section }>({
  section: [
    [
      'Freight adjustments',
      'Final freight uses the packed weight and dimensions. Confirm any additional USD freight before dispatch. If the final freight is lower, the difference returns to your original payment method after finance approval.',
    ],
    [
      '运费多退少补',
      '最终运费按实际打包重量和尺寸核算；如需补款，请确认并支付 USD 差额后出库。若最终运费更低，差额经财务审核后退回原支付方式。',
    ],
  ],
});

/**
 * Has to stay below `FREIGHT_ADJUSTMENTS`, because its `en` and `zh` texts are read while this
 * object is built. The two section lists are written out separately: a section added to the
 * English list needs its partner at the same place in the Chinese one.
 */
const TEXTS = texts<{ title: string; done: string; close: string; sections: Section[] }>({
  title: ['International Shipping', '国际运输'],
  done: ['Got It', '知道了'],
  close: ['Close international shipping guide', '关闭国际运输说明'],
  sections: [
    [
      [
        'Ship to Your Destination',
        'Select the items you want to combine, choose packaging, then add your delivery address and select a shipping method. Review the destination and shipping estimate before paying.',
      ],
      [
        'What You Pay',
        'Your goods are already paid for. This payment covers prepaid international shipping, selected packaging services and optional shipment protection. Any payment transaction fee is shown when you choose your payment method.',
      ],
      FREIGHT_ADJUSTMENTS.en.section,
      [
        'Before You Ship',
        'Review the shipping method’s estimated transit time and details. Import duties and taxes are not included in the shipping quote. Shipment protection is optional and separate from freight adjustments.',
      ],
    ],
    [
      ['发往你的目的地', '选择要合箱的商品和包装，然后填写收货地址并选择运输方式。付款前请核对目的地和预估运费。'],
      [
        '费用说明',
        '商品货款已支付。本次付款包含预付国际运费、所选包装服务和可选的运单保障。选择支付方式时会显示相应的支付手续费。',
      ],
      FREIGHT_ADJUSTMENTS.zh.section,
      [
        '发货前须知',
        '请核对运输方式的预计时效和详情。运费报价不包含进口关税和税费。运单保障为可选服务，与运费多退少补相互独立。',
      ],
    ],
  ],
});

const styles = StyleSheet.create({ sections: { gap: 20 }, section: { gap: 6 } });
