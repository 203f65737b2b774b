/*
 * Draws a sheet with the details of one route and a checkbox to take or drop it. The tick is a
 * draft: it starts from `selected` and reaches the parent through the button in the footer, while
 * the sheet's own close action drops it. The texts are built from the route's facts and its quote,
 * with fallbacks for details that are missing. When the sheet is read-only or the route can't be
 * chosen, the checkbox is locked and the parent hears of the closing alone.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { ShipmentRoute } from '@/core/contracts/shipping';
import { texts } from '@/core/rules/texts';
import { factsOf, packagingLabel, routeNameOf, routeTexts, routeTitle, transitDays } from '@/features/shipment/routes/routeTexts';
import { shipmentFreightMinor } from '@/features/shipment/rules/fees';
import { canBeChosen } from '@/features/shipment/rules/validation';
import { SheetBody } from '@/features/warehouse/sheets/sheetParts';
import { Choice } from '@/ui/Choice';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { ShipmentButton } from '@/ui/shipment/controls';
import { shipmentMoney } from '@/ui/shipment/money';
import { s } from '@/ui/shipment/styles';
import { WarehouseCheckbox } from '@/ui/warehouse/controls';
import { warehouseColors as colors } from '@/ui/warehouse/tokens';
import { WarehouseDetailSheet } from '@/ui/warehouse/WarehouseDetailSheet';

type Props = {
  route: ShipmentRoute;
  /**
   * The first state of the checkbox. A later change isn't taken over while the sheet is open.
   */
  selected: boolean;
  /**
   * An empty text means that no packaging has been selected.
   */
  packagingType: string;
  /**
   * Locks the checkbox and keeps `onConfirm` from being called.
   */
  readOnly?: boolean;
  onClose(): void;
  /** Whether the customer takes this route. Only the button "Close" calls it. */
  onConfirm(isTaken: boolean): void;
};

/** Everything that the carrier has published about a route. Here the customer can also drop a chosen route. */
export function ShipmentRouteDetail({ route, selected, packagingType, readOnly = false, onClose, onConfirm }: Props) {
  const text = useTexts(TEXTS);
  const shared = useTexts(routeTexts);
  const language = useLanguage();
  const [isTaken, setTaken] = useState(selected);
  // A refused route has no quote. The price then reads as unavailable, there are no warnings and
  // the checkbox is locked.
  const quote = route.eligible ? route.quote : undefined;
  // The lock works in both directions: a route that was ticked on opening but can't be chosen
  // stays ticked and can't be dropped here.
  const isLocked = readOnly || !quote || !canBeChosen(quote);
  // Taken from the route and not from the quote, so a refused route can show its description and
  // transit time too.
  const facts = factsOf(route);
  const { customerDetails, billing } = facts.channelDetails ?? {};

  // An amount means little without its currency, so a quote that lacks one gets the same text as
  // no quote.
  const price = quote?.currency ? shipmentMoney(shipmentFreightMinor(quote), quote.currency) : text.noPrice;
  // A mode that is missing or not listed gives undefined and falls back to the general label,
  // while 'MAX' gives 'Greater of actual and volumetric weight'. The map accepts any text as a key
  // and, unlike a plain index, doesn't find names that objects inherit.
  const weightRule = new Map(Object.entries(text.weightRules)).get(billing?.weightMode ?? '') ?? shared.chargeableWeight;
  // There is no fallback here. For a mode other than DAP or DDP this is undefined, and
  // filter(Boolean) leaves the sentence out below.
  const duties = new Map(Object.entries(text.duties)).get(facts.tax?.mode ?? '');
  const days = transitDays(facts);
  // The published wording wins over the computed days. `||` lets an empty description fall through
  // as well, which `??` would not.
  const transit = customerDetails?.transitDescription || (days ? `${days} ${text.days}` : shared.pendingTransit);
  const packaging = packagingType ? packagingLabel(packagingType, language) : text.noPackaging;

  // Hands over the decision before the sheet closes. For a chosen route, unticking the box and
  // pressing the button calls onConfirm(false) and then onClose. An unchanged tick is reported
  // too, so the parent must accept an answer that it already has.
  const close = () => {
    if (!isLocked) onConfirm(isTaken);
    onClose();
  };
  // The sheet itself gets `onClose` and the footer button gets `close`; swapping them would turn
  // every dismissal into a decision. The price is also the value of the checkbox for screen
  // readers, because its label names just the route.
  return (
    <WarehouseDetailSheet
      title={routeTitle(route)}
      closeLabel={text.closeDetails}
      onClose={onClose}
      footer={
        <View style={styles.footer}>
          <Choice
            role="checkbox"
            chosen={isTaken}
            label={`${text.select} ${routeNameOf(route)}`}
            aria-valuetext={price}
            disabled={isLocked}
            onPress={() => setTaken(!isTaken)}
            style={styles.choice}
          >
            <WarehouseCheckbox checked={isTaken} />
            <Text style={s.smallBody}>{price}</Text>
          </Choice>
          <View style={styles.button}>
            <ShipmentButton onPress={close}>{text.close}</ShipmentButton>
          </View>
        </View>
      }
    >
      <SheetBody testID="shipment-route-details" style={styles.body}>
        <View style={styles.section}>
          <Text role="heading" style={s.title}>
            {routeTitle(route)}
          </Text>
          <Text style={s.body}>{facts.description || text.noIntroduction}</Text>
          <Text style={s.body}>{`${text.transit}: ${transit}`}</Text>
          <Text style={s.body}>{[`${shared.estimated}: ${price}. ${weightRule}.`, duties].filter(Boolean).join(' ')}</Text>
          {customerDetails?.confirmationText ? <Text style={s.body}>{customerDetails.confirmationText}</Text> : null}
        </View>
        <View style={styles.section}>
          <Text role="heading" style={s.title}>
            {text.information}
          </Text>
          <Text style={s.body}>{`${packaging} · ${weightRule}`}</Text>
          <Text style={s.body}>{customerDetails?.information || quote?.pricingFormula || text.noInformation}</Text>
          {quote?.warnings?.map((warning) => (
            <Text key={warning} style={s.error}>
              {warning}
            </Text>
          ))}
        </View>
      </SheetBody>
    </WarehouseDetailSheet>
  );
}

/**
 * The keys in `weightRules` and `duties` are the codes that the maps above look up, so both
 * languages need the same keys.
 */
const TEXTS = texts({
  noPrice: ['Unavailable', '暂不可用'],
  weightRules: [
    {
      ACTUAL: 'Actual packed weight',
      VOLUMETRIC: 'Volumetric weight',
      MAX: 'Greater of actual and volumetric weight',
    },
    { ACTUAL: '实际打包重量', VOLUMETRIC: '体积重量', MAX: '实际重量与体积重量取较大值' },
  ],
  duties: [
    { DAP: 'Duties and taxes are excluded.', DDP: 'Duties and taxes follow the published DDP rules.' },
    { DAP: '不含关税和税费。', DDP: '关税及税费按已发布的 DDP 规则计算。' },
  ],
  noIntroduction: ['An introduction has not been published for this route.', '此线路尚未发布介绍。'],
  transit: ['Estimated transit', '预计时效'],
  days: ['days', '天'],
  information: ['Route information', '线路信息'],
  noPackaging: ['Packaging not selected', '未选择包装'],
  noInformation: ['No additional route information has been published.', '此线路暂无更多已发布说明。'],
  select: ['Select', '选择'],
  close: ['Close', '关闭'],
  closeDetails: ['Close route details', '关闭线路详情'],
});

/**
 * The button has a fixed share of the footer, and the checkbox takes the rest through `flex`.
 */
const styles = StyleSheet.create({
  body: { padding: 0, gap: 0 },
  section: { padding: 16, gap: 10, borderBottomWidth: 8, borderBottomColor: colors.canvas },
  footer: { flexDirection: 'row', alignItems: 'center' },
  choice: { flex: 1, minHeight: 48, gap: 4, alignItems: 'center', justifyContent: 'center' },
  button: { width: '49%' },
});
