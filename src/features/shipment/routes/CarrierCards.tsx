/*
 * Builds the two kinds of route card on top of `CardFrame`: one with a price that can be selected,
 * and one that explains why there is no quote. Both pass their shared props straight through and
 * put a `PriceRow` with one button below the cut. They differ in what they add: the first puts
 * fees and warnings into the fold-out, the second a notice above the cut. Neither keeps state: the
 * selection comes in as a prop and taps go out through callbacks.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { ShipmentQuote, UnavailableRoute } from '@/core/contracts/shipping';
import { texts } from '@/core/rules/texts';
import { CardFrame } from '@/features/shipment/routes/CardFrame';
import { feeName, routeNameOf, routeTexts } from '@/features/shipment/routes/routeTexts';
import { shipmentUnavailableReason } from '@/features/shipment/rules/failures';
import { shipmentFreightMinor } from '@/features/shipment/rules/fees';
import { canBeChosen } from '@/features/shipment/rules/validation';
import { FittedText } from '@/platform/fittedText';
import { Image } from '@/platform/image';
import { carrierAssets } from '@/ui/assets/carriers';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';
import { shipmentMoney } from '@/ui/shipment/money';
import { s } from '@/ui/shipment/styles';
import { warehouseColors as colors, warehouseFonts as fonts } from '@/ui/warehouse/tokens';

/**
 * Both cards spread these into `CardFrame`, so each name must match one of its props.
 */
type Shared = {
  /** The route's place in the recommended order, from 0. */
  index: number;
  packagingType: string;
  onDetails(): void;
};

/** A route that can carry the parcel, with its price. */
export function ShipmentCarrierCard({
  quote,
  selected,
  onSelect,
  ...shared
}: Shared & { quote: ShipmentQuote; selected: boolean; onSelect(): void }) {
  const text = useTexts(TEXTS);
  const language = useLanguage();
  // Missing lists count as empty. The fee rows include their index in the key, so two fees with
  // the same code stay distinct; warnings use their own text as the key.
  const { currency, fees = [], warnings = [] } = quote;
  // An amount without a currency would be meaningless, so a dash replaces it, both in the price
  // and in the fee rows.
  const money = (minor: number) => (currency ? shipmentMoney(minor, currency) : '—');
  // The same string is shown and read out with the button. For dollars, `Amount` takes "US$" out
  // of it and draws a smaller sign instead, while the spoken text stays whole.
  const price = money(shipmentFreightMinor(quote));
  // A quote that can't be chosen keeps its card, price and details; only the button stops working.
  const disabled = !canBeChosen(quote);
  // `CardFrame` expects a route, so the quote is wrapped in one. `eligible: true` makes the frame
  // call missing transit days pending instead of asking for a quote.
  return (
    <CardFrame
      {...shared}
      route={{ routeId: quote.routeId, eligible: true, quote }}
      isHighlighted={selected}
      moreDetails={
        <>
          {fees.map(({ code, amountMinor }, index) => (
            <View key={`${index} ${code}`} style={s.compactFact}>
              <Text style={s.muted}>{feeName(code, language)}</Text>
              <Text style={s.smallBody}>{money(amountMinor)}</Text>
            </View>
          ))}
          {warnings.map((warning) => (
            <Text key={warning} style={s.muted}>
              {warning}
            </Text>
          ))}
        </>
      }
    >
      <PriceRow amount={<Amount text={price} isDollars={currency === 'USD'} />}>
        <Pressable
          role="button"
          aria-label={selected ? text.selected : text.select}
          aria-valuetext={`${quote.routeName}, ${price}`}
          aria-selected={selected}
          disabled={disabled}
          onPress={onSelect}
          style={[styles.button, selected && styles.selected]}
        >
          {selected && <MaterialIcon name="check" size={16} color={colors.ink} />}
          <Text style={s.strong}>{selected ? text.selected : text.select}</Text>
        </Pressable>
      </PriceRow>
    </CardFrame>
  );
}

/** A route that can't carry the parcel, and why. */
export function ShipmentUnavailableCarrierCard({
  route,
  onIssues,
  ...shared
}: Shared & { route: UnavailableRoute; onIssues(): void }) {
  const text = useTexts(TEXTS);
  const language = useLanguage();
  // The detail defaults to an empty string because the two are joined for the `hasDetails` test
  // below. DESTINATION_REQUIRED in either of them, in any letter case, removes the fold-out, so
  // `onDetails` can't be reached from that card. The button for `onIssues` remains.
  const { reason, reasonDetail = '' } = route;
  return (
    <CardFrame
      {...shared}
      route={route}
      hasDetails={!/DESTINATION_REQUIRED/i.test(`${reason} ${reasonDetail}`)}
      notice={
        <View style={styles.notice}>
          <Image aria-hidden source={carrierAssets.info} contentFit="contain" style={styles.info} />
          <Text style={[s.smallBody, s.grow, styles.noticeText]}>
            {shipmentUnavailableReason(reason, reasonDetail, language)}
          </Text>
        </View>
      }
    >
      <PriceRow amount={<Text style={styles.unavailable}>{text.noQuote}</Text>}>
        <Pressable
          role="button"
          aria-label={text.issues}
          aria-valuetext={routeNameOf(route)}
          onPress={onIssues}
          style={styles.button}
        >
          <Text style={s.strong}>{text.issues}</Text>
          <Image aria-hidden source={carrierAssets.chevron} contentFit="contain" style={styles.chevron} />
        </Pressable>
      </PriceRow>
    </CardFrame>
  );
}

/**
 * Keeps the price line of both cards alike. The amount takes the free width, which pushes the
 * button passed as `children` to the right edge.
 */
function PriceRow({ amount, children }: { amount: ReactNode; children: ReactNode }) {
  const { estimated } = useTexts(routeTexts);
  return (
    <View style={styles.price}>
      <View style={s.grow}>
        <Text style={s.muted}>{estimated}</Text>
        {amount}
      </View>
      {children}
    </View>
  );
}

/** Most prices are in dollars, so their sign is small. */
const Amount = ({ text, isDollars }: { text: string; isDollars: boolean }) => (
  <FittedText style={styles.amount}>
    {isDollars && <Text style={styles.sign}>{'US$ '}</Text>}
    {isDollars ? text.replace('US$', '') : text}
  </FittedText>
);

const TEXTS = texts({
  select: ['Select', '选择'],
  selected: ['Selected', '已选择'],
  issues: ['View issues', '查看原因'],
  noQuote: ['Quote unavailable', '报价不可用'],
});

/**
 * Text colour for the notice, paired with the pale background in `notice` below. Change the two
 * together to keep the text readable.
 */
const WARNING = '#75600C';

/**
 * `selected` is listed after `button` where the two are combined, so its border colour wins. It
 * sets only colours and leaves the button's padding and border width alone.
 */
const styles = StyleSheet.create({
  price: { padding: 14, gap: 12, flexDirection: 'row', alignItems: 'center' },
  amount: { ...fonts.semibold, fontSize: 22, lineHeight: 30, color: colors.ink },
  sign: { fontSize: 12 },
  unavailable: { ...fonts.semibold, fontSize: 14, lineHeight: 22, color: colors.muted },
  button: {
    minWidth: 104,
    minHeight: 44,
    paddingHorizontal: 14,
    gap: 6,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colors.ink,
    borderRadius: 10,
  },
  selected: { borderColor: colors.accent, backgroundColor: colors.accent },
  chevron: { width: 12, height: 12 },
  notice: {
    marginHorizontal: 14,
    marginBottom: 12,
    padding: 10,
    gap: 8,
    flexDirection: 'row',
    borderRadius: 8,
    backgroundColor: '#FFF8DC',
  },
  noticeText: { color: WARNING },
  info: { width: 13, height: 13, marginTop: 3 },
});
