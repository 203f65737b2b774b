/*
 * Shows one insurance offer as a card that can be chosen like a radio button. Whether it is
 * chosen, what it costs and whether it can be taken are worked out on each render from the quote
 * and the customer's choice, so the card holds no state. A press goes out through onChoose or
 * onDetails, and a new choice has to come back as a prop before the card looks different.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { ShipmentInsuranceOffer, ShipmentQuote } from '@/core/contracts/shipping';
import { texts } from '@/core/rules/texts';
import { coverageLabels, isForeign, offerTexts, premiumText } from '@/features/shipment/insurance/offerFacts';
import { ratePercent } from '@/features/shipment/review/breakdownFigures';
import type { ShipmentChoice } from '@/features/shipment/rules/choice';
import { Image } from '@/platform/image';
import { insurerLogos } from '@/ui/assets/carriers';
import { Choice } from '@/ui/Choice';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { NOTICE_BACKGROUND, s } from '@/ui/shipment/styles';
import { WarehouseIcon } from '@/ui/warehouse/controls';
import { warehouseColors as colors } from '@/ui/warehouse/tokens';

type Props = {
  offer: ShipmentInsuranceOffer;
  quote: ShipmentQuote;
  choice: ShipmentChoice;
  readOnly: boolean;
  pendingRoute: boolean;
  onChoose(): void;
  onDetails(): void;
};

export function InsuranceOffer({ offer, quote, choice, readOnly, pendingRoute, onChoose, onDetails }: Props) {
  const text = useTexts(TEXTS);
  const { noRate } = useTexts(offerTexts);
  const language = useLanguage();
  const isChosen = choice.insuranceCode === offer.code;
  // On a pending route premiumText isn't called at all, and the waiting text stands in both places
  // where the premium is shown.
  const premium = pendingRoute ? text.pending : premiumText(quote, choice, offer);
  // Needed only when the offer has no basisLabel of its own. For a foreign offer the noRate text
  // takes the place of both.
  const basis = offer.declarationBased ? text.onDeclared : text.onInsured;
  // The details button stays outside the Choice, so opening the details doesn't choose the offer
  // and still works when the Choice is disabled. The Choice is labelled with the name alone, so
  // aria-valuetext repeats the rate and the premium. On a chosen route the radio is filled and has
  // a dot only for the 'platform' kind. On a pending route it is just an outline, with a dot for
  // every kind.
  return (
    <View style={[s.outlinedCard, isChosen && styles.chosen]}>
      <View style={styles.top}>
        <Insurer offer={offer} />
        <Pressable role="button" aria-label={text.detailsOf(offer.name)} onPress={onDetails} style={styles.details}>
          <Text style={s.smallBody}>{text.details}</Text>
          <WarehouseIcon name="smallChevron" />
        </Pressable>
      </View>
      <Choice
        role="radio"
        chosen={isChosen}
        label={offer.name}
        aria-valuetext={`${ratePercent(offer.rate)}, ${premium}`}
        disabled={readOnly || isForeign(offer, quote)}
        onPress={onChoose}
        style={styles.option}
      >
        <View style={s.grow}>
          <Text style={s.strong}>{offer.name}</Text>
          <Text style={s.muted}>{offer.description ?? coverageLabels(offer, language)}</Text>
        </View>
        <View style={styles.price}>
          <Text style={s.strong}>{ratePercent(offer.rate)}</Text>
          <Text style={s.muted}>{premium}</Text>
        </View>
        <View style={[styles.radio, isChosen && (pendingRoute ? styles.provisional : styles.taken)]}>
          {isChosen && (pendingRoute || offer.providerKind === 'platform') && (
            <View style={[styles.dot, pendingRoute && styles.provisionalDot]} />
          )}
        </View>
      </Choice>
      <Text style={s.muted}>{isForeign(offer, quote) ? noRate : (offer.basisLabel ?? basis)}</Text>
    </View>
  );
}

function Insurer({ offer: { providerName, name } }: Pick<Props, 'offer'>) {
  // The name is trimmed and put in lower case, so that spaces and capitals don't hide a logo. The
  // keys of insurerLogos have to be written the same way.
  const logo = insurerLogos.get(providerName?.trim().toLowerCase() ?? '');
  // An empty provider name falls back to the offer's name too, which ?? would not do.
  if (!logo) return <Text style={[s.summaryTitle, s.grow]}>{providerName || name}</Text>;
  const { source, width, height } = logo;
  return (
    <View style={s.grow}>
      <Image accessibilityLabel={providerName} source={source} contentFit="contain" style={{ width, height }} />
    </View>
  );
}

const TEXTS = texts({
  details: ['Details', '详情'],
  detailsOf: [(name: string) => `${name} Coverage details`, (name) => `${name} 保障详情`],
  pending: ['Pending route', '等待线路'],
  onDeclared: ['Based on declared value', '按已发布申报价值计算'],
  onInsured: ['Based on your insured value', '按填写的投保金额计算'],
});

/**
 * The dot is ink on the filled radio, and provisionalDot turns it to the accent colour for the
 * radio that is only outlined.
 */
const styles = StyleSheet.create({
  chosen: { borderColor: colors.accent, backgroundColor: NOTICE_BACKGROUND },
  top: { gap: 8, flexDirection: 'row', alignItems: 'center' },
  details: { minHeight: 44, gap: 4, flexDirection: 'row', alignItems: 'center' },
  option: { minHeight: 48, gap: 12, flexDirection: 'row', alignItems: 'center' },
  price: { alignItems: 'flex-end' },
  radio: {
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderColor: colors.muted,
    borderRadius: 10,
  },
  taken: { borderColor: colors.accent, backgroundColor: colors.accent },
  provisional: { borderColor: colors.accent },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: colors.ink },
  provisionalDot: { backgroundColor: colors.accent },
});
