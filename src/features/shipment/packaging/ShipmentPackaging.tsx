/*
 * Lets the customer pick one outer packaging and tick protection services for a parcel. The
 * routes, the chosen quote and the offers are first reduced to one list of quotes, and the cards,
 * rows and prices are all derived from that list. Nothing is stored here: a press builds a new
 * choice and hands it to the parent, and the screen changes when that choice comes back as a prop.
 * The details buttons send a ready-made description to the parent in the same way, and they stay
 * usable when the choice is read-only.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { ShipmentQuote, ShipmentRoute, ShipmentService } from '@/core/contracts/shipping';
import { texts } from '@/core/rules/texts';
import type { PackagingDetail } from '@/features/shipment/packaging/packagingDetail';
import {
  isPackagingIncluded,
  needsPackaging,
  offersFor,
  outerPackagings,
  protectionServices,
} from '@/features/shipment/packaging/packagingOptions';
import { packagingPrice, packagingTexts, servicePrice, unitOf } from '@/features/shipment/packaging/packagingPrices';
import {
  isFiveLayer,
  outerPackagingIntroduction,
  packagingImage,
  packagingName,
  serviceImage,
} from '@/features/shipment/packaging/packagingTexts';
import type { ShipmentChoice } from '@/features/shipment/rules/choice';
import { Image } from '@/platform/image';
import { packagingAssets } from '@/ui/assets/packaging';
import { Choice } from '@/ui/Choice';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { Revealed } from '@/ui/shipment/FieldScroll';
import { NOTICE_BACKGROUND, s } from '@/ui/shipment/styles';
import { WarehouseCheckbox } from '@/ui/warehouse/controls';
import { warehouseColors as colors, warehouseFonts as fonts } from '@/ui/warehouse/tokens';

type Props = {
  routes: readonly ShipmentRoute[];
  /** The price of the chosen route. Then only its options are shown. */
  quote?: ShipmentQuote;
  offers?: readonly ShipmentQuote[];
  /** The prices are loading, or could not be loaded. So an empty list doesn't mean that there is nothing. */
  isPending?: boolean;
  /**
   * The only source of what is shown as chosen, apart from required services. A parent that
   * ignores onChange leaves the cards and rows as they were.
   */
  choice: ShipmentChoice;
  /** The customer has just read that an outer packaging is missing. */
  mustChoose?: boolean;
  readOnly?: boolean;
  /**
   * Receives a complete choice, not just the changed field. The other fields are copied from the
   * current one, so the parent can replace its value as a whole.
   */
  onChange(choice: ShipmentChoice): void;
  /**
   * Receives a snapshot made at the moment of the press. Later changes of the choice or the prices
   * don't reach it.
   */
  onDetails(detail: PackagingDetail): void;
};

/** One outer packaging for the whole parcel, and any number of services that protect it. */
export function ShipmentPackaging({ routes, quote, offers, isPending = false, mustChoose = false, ...props }: Props) {
  const text = useTexts(TEXTS);
  // The cards and rows below get these same quotes for their prices, so a price can't come from a
  // route that was left out of the lists.
  const quotes = offersFor(routes, quote, offers);
  // Either list may be empty. The notes that nothing is published then wait until isPending is
  // false, as the quotes may still be on their way.
  const [packagings, services] = [outerPackagings(quotes), protectionServices(quotes)];
  return (
    <View style={styles.blocks}>
      <Revealed when={mustChoose}>
        <View style={styles.block}>
          <Text role="heading" style={s.title}>
            {text.outer}
          </Text>
          <Text style={s.muted}>{text.outerNote}</Text>
          {needsPackaging(quotes) && <Text style={s.muted}>{text.needed}</Text>}
          {!isPending && packagings.length === 0 && <Text style={s.muted}>{text.noOuter}</Text>}
          <View role="radiogroup" aria-label={text.outer} style={styles.cards}>
            {packagings.map((name) => (
              <PackagingCard key={name} name={name} quotes={quotes} {...props} />
            ))}
          </View>
        </View>
      </Revealed>
      <View style={styles.block}>
        <Text role="heading" style={s.title}>
          {text.extra}
        </Text>
        <Text style={s.muted}>{text.extraNote}</Text>
        {!isPending && services.length === 0 && <Text style={s.muted}>{text.noExtra}</Text>}
        {services.map((service) => (
          <ServiceRow
            key={service.code}
            service={service}
            // before a route is chosen, a service that one of them requires is still optional
            isRequired={quote !== undefined && service.required}
            quotes={quotes}
            {...props}
          />
        ))}
      </View>
    </View>
  );
}

/**
 * Picked from Props so that the rest props of ShipmentPackaging can be spread into a card or a row
 * unchanged. A new prop that both need has to be added to this list too.
 */
type OptionProps = Pick<Props, 'choice' | 'readOnly' | 'onChange' | 'onDetails'> & { quotes: readonly ShipmentQuote[] };

/**
 * Pressing a card that is already chosen sets the same packaging again, as with any radio button.
 * A card can replace the packaging but can't clear it.
 */
function PackagingCard({ name, quotes, choice, readOnly, onChange, onDetails }: OptionProps & { name: string }) {
  const text = useTexts(TEXTS);
  const { included } = useTexts(packagingTexts);
  const language = useLanguage();
  // The choice holds the published name, not the translated title, so a change of language keeps
  // the selection. Whether packaging is included depends on the quotes and not on the name, so all
  // cards show the same answer.
  const [image, isChosen, isIncluded] = [packagingImage(name), choice.packagingType === name, isPackagingIncluded(quotes)];
  const title = packagingName(name, language);
  // Sets packagingType and no code. The detail sheet takes either of them as the sign that the
  // item can be selected, and it adds the note about an estimate only if there is a code.
  const showDetails = () =>
    onDetails({
      title,
      image,
      packagingType: name,
      selected: isChosen,
      introduction: outerPackagingIntroduction(name, language),
      pricingDescription: isIncluded ? text.includedNote : undefined,
      price: packagingPrice(quotes, language),
    });
  return (
    <View style={[styles.card, isChosen && styles.chosen]}>
      <Choice
        role="radio"
        chosen={isChosen}
        label={title}
        disabled={readOnly}
        onPress={() => onChange({ ...choice, packagingType: name })}
        style={styles.cardTop}
      >
        {image ? <Image aria-hidden source={image} contentFit="cover" style={styles.picture} /> : <View style={styles.picture} />}
        <View aria-hidden style={[styles.radio, isChosen && styles.radioChosen, isChosen && isFiveLayer(name) && styles.ring]}>
          {isChosen && isFiveLayer(name) && <View style={styles.dot} />}
        </View>
        {/* three cards share the width, and a long word must not break */}
        <Text maxFontSizeMultiplier={1.3} style={styles.cardName}>
          {title}
        </Text>
      </Choice>
      <Pressable role="button" aria-label={text.detailsOf(title)} onPress={showDetails} style={styles.cardDetails}>
        <InfoIcon />
        <Text style={s.muted}>{isIncluded ? included : text.details}</Text>
      </Pressable>
    </View>
  );
}

/**
 * isRequired is passed beside the service because it can differ from service.required: it is false
 * for as long as no route is chosen.
 */
type ServiceProps = OptionProps & { service: ShipmentService; isRequired: boolean };

function ServiceRow({ service, isRequired, quotes, choice, readOnly = false, onChange, onDetails }: ServiceProps) {
  const text = useTexts(TEXTS);
  const language = useLanguage();
  const { code } = service;
  const name = packagingName(service.name, language);
  const image = serviceImage(service);
  // Taken over all the quotes in view. If two routes ask 200 and 300 minor units for the service,
  // the row says that the price varies by route.
  const price = servicePrice(quotes, code, language);
  // A required service shows as chosen even if its code is not in serviceCodes. So don't read the
  // codes in the choice as the full list of ticked rows.
  const isChosen = isRequired || choice.serviceCodes.includes(code);
  // Not reachable for a required service, whose checkbox is disabled. For the others, isChosen
  // simply means that the code is in the list.
  const toggle = () => {
    // Removes every copy of the code, so ['film', 'film'] becomes [] with one press. Adding puts
    // the code at the end, after the others: ['film'] and then 'wrap' gives ['film', 'wrap'].
    const others = choice.serviceCodes.filter((each) => each !== code);
    onChange({ ...choice, serviceCodes: isChosen ? others : [...others, code] });
  };
  // The service is spread first so that the fields after it win. That matters for required: before
  // a route is chosen, a service that is required on one route must still open as optional.
  const showDetails = () => onDetails({ ...service, title: name, image, selected: isChosen, required: isRequired, price });
  return (
    <View style={[styles.row, isChosen && styles.rowChosen]}>
      <Pressable role="button" aria-label={text.detailsOf(name)} onPress={showDetails} style={styles.service}>
        {image ? (
          <Image aria-hidden source={image} contentFit="cover" style={styles.thumbnail} />
        ) : (
          <View style={[styles.thumbnail, styles.noPicture]}>
            <InfoIcon />
          </View>
        )}
        <View style={s.grow}>
          <View style={styles.serviceName}>
            <InfoIcon />
            <Text style={[s.body, styles.shrink]}>{name}</Text>
          </View>
          <Text style={s.muted}>{unitOf(service, isRequired, language)}</Text>
        </View>
      </Pressable>
      <Choice
        role="checkbox"
        chosen={isChosen}
        label={name}
        aria-valuetext={price}
        disabled={readOnly || isRequired}
        onPress={toggle}
        style={styles.price}
      >
        <Text style={[s.smallBody, styles.priceText]}>{price}</Text>
        <WarehouseCheckbox checked={isChosen} disabled={isRequired} />
      </Choice>
    </View>
  );
}

/**
 * Hidden from screen readers, since the buttons around it carry their own label.
 */
const InfoIcon = () => <Image aria-hidden source={packagingAssets.info} contentFit="contain" style={styles.info} />;

/**
 * Pairs of English and Chinese. An entry with a function takes the name that has already been
 * translated, so the label is in one language throughout.
 */
const TEXTS = texts({
  outer: ['Outer Packaging', '外包装'],
  outerNote: ['One outer package for your entire shipment.', '为整票商品选择一个外包装。'],
  needed: ['Your shipment needs one, so choose it here.', '运单需要外包装，请在此选择。'],
  noOuter: ['No optional outer packaging is published for this shipment.', '当前没有已发布的可选外包装。'],
  extra: ['Extra Protection', '额外保护'],
  extraNote: ['Optional · Select multiple to protect your consolidated parcel.', '可选 · 可多选以保护合箱后的包裹。'],
  noExtra: ['No additional protection services are currently published.', '当前没有已发布的额外保护服务。'],
  details: ['Details', '详情'],
  detailsOf: [(name: string) => `${name} details`, (name) => `${name} 详情`],
  includedNote: [
    'Included at no extra charge. Choose one included outer packaging option.',
    '不另收费。为整票运单选择一个已包含的外包装。',
  ],
});

/**
 * The row's margin of -8 and its padding of 8 cancel out for the content but not for the
 * background. In a block 360 wide with 16 of padding, the content keeps its 328, while the tint of
 * a chosen row spans 344. Change both values together, or the rows no longer line up with the
 * headings. The round shapes likewise need a radius of half their size: 9 for the 18 wide radio, 3
 * for the 6 wide dot.
 */
const styles = StyleSheet.create({
  blocks: { gap: 8, backgroundColor: colors.canvas },
  block: { padding: 16, gap: 8, backgroundColor: colors.surface },
  cards: { gap: 8, flexDirection: 'row' },
  card: { flex: 1, overflow: 'hidden', borderWidth: 1, borderColor: colors.border, borderRadius: 10 },
  chosen: { borderColor: colors.accent, backgroundColor: NOTICE_BACKGROUND },
  cardTop: { flexGrow: 1 },
  picture: { height: 98, backgroundColor: colors.canvas },
  radio: {
    position: 'absolute',
    top: 8,
    left: 8,
    width: 18,
    height: 18,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderColor: colors.muted,
    borderRadius: 9,
    backgroundColor: colors.surface,
  },
  radioChosen: { borderColor: colors.accent, backgroundColor: colors.accent },
  ring: { borderColor: colors.ink },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: colors.ink },
  cardName: {
    ...fonts.medium,
    paddingVertical: 8,
    paddingHorizontal: 4,
    fontSize: 12,
    lineHeight: 17,
    color: colors.ink,
    textAlign: 'center',
  },
  cardDetails: { minHeight: 44, gap: 4, flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  info: { width: 13, height: 13 },
  row: { marginHorizontal: -8, paddingHorizontal: 8, flexDirection: 'row', flexWrap: 'wrap', borderRadius: 8 },
  rowChosen: { backgroundColor: NOTICE_BACKGROUND },
  // in large text, the price moves below the name
  service: { flex: 1, minWidth: '70%', minHeight: 62, gap: 10, flexDirection: 'row', alignItems: 'center' },
  thumbnail: { width: 46, height: 46, borderRadius: 6 },
  noPicture: { alignItems: 'center', justifyContent: 'center', backgroundColor: colors.canvas },
  serviceName: { gap: 5, flexDirection: 'row', alignItems: 'center' },
  shrink: { flexShrink: 1 },
  price: {
    minWidth: 84,
    minHeight: 44,
    marginLeft: 'auto',
    alignSelf: 'center',
    paddingLeft: 8,
    gap: 6,
    alignItems: 'flex-end',
    justifyContent: 'center',
  },
  priceText: { textAlign: 'right' },
});
