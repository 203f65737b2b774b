/*
 * Lists the extra services of one item in groups: included, selected, priority and highlighted.
 * Each service is first joined with its rules and the customer's selection, and the groups are
 * then filtered from that one list. Nothing is chosen here: a press calls `onOpen`, and a change
 * arrives later as new `chosen` props. The measured height of a filled list is kept outside the
 * component, so the next list that is still loading can reserve that space.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, Text, View } from 'react-native';
import type { ServiceSelection } from '@/core/contracts/checkout';
import type { RetailServiceDefinition } from '@/core/contracts/retail';
import { retailServiceRules } from '@/core/rules/retailServices';
import { texts } from '@/core/rules/texts';
import { ServiceTick } from '@/features/checkout/services/controls';
import { freeOrPrice, unitPrice } from '@/features/checkout/services/servicePrice';
import { LinkButton } from '@/ui/commerce/controls';
import { commerceMoney } from '@/ui/commerce/money';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { FeatherIcon } from '@/ui/FeatherIcon';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

type Props = {
  title: string;
  services: RetailServiceDefinition[];
  loading: boolean;
  chosen: ServiceSelection[];
  /**
   * With an id it is called for that one service; "View All" calls it without one.
   */
  onOpen: (serviceId?: string) => void;
};

/** The height of the last list of services. A loading list takes this space, so that nothing below it moves later. */
let usualHeight = 414;

/** The services of one line, and some that are recommended. */
export function LineServices({ title, services, loading, chosen, onOpen }: Props) {
  const text = useTexts(TEXTS);
  const language = useLanguage();
  // Only a first load counts as waiting. If services are already there while `loading` is true,
  // they stay on screen without a spinner.
  const isWaiting = loading && services.length === 0;
  // `selection` is undefined for a service that the customer hasn't chosen, and the groups below
  // depend on that.
  const listed = services.map((service) => ({
    service,
    rules: retailServiceRules(service),
    selection: chosen.find(({ serviceId }) => serviceId === service.id),
  }));
  const plainPrice = ({ unitPriceMinor, currency }: RetailServiceDefinition) => commerceMoney(unitPriceMinor, currency);
  // Included services are listed whether or not they have a selection, which is why the next group
  // leaves them out: otherwise a chosen one would appear twice.
  const included = listed.filter(({ rules }) => rules.included);
  const selected = listed.filter(({ rules, selection }) => selection && !rules.included);
  // Choosing a priority service moves it from this group to the selected one, since this group
  // needs the selection to be missing.
  const priority = listed.filter(({ rules, selection }) => !selection && rules.category === 'priority');
  // Highlights don't exclude the other groups, so a service can stand in a row above and also on a
  // card here.
  const highlights = listed.filter(({ rules }) => rules.highlight);

  // Used for included and selected services, which both show a tick. The price is for the chosen
  // quantity: a selection with quantity 3 is priced for 3, and an included service without a
  // selection for 1.
  const row = ({ service, selection }: (typeof listed)[number]) => (
    <ServiceLine
      key={service.id}
      service={service}
      price={freeOrPrice(service, language, selection?.quantity ?? 1)}
      ticked
      label={`Configure ${service.name}`}
      onPress={() => onOpen(service.id)}
    />
  );

  return (
    <View
      onLayout={({ nativeEvent }) => {
        // An empty list isn't measured, because its small height would replace the useful one. If
        // a filled block measures 380, the next waiting block gets a `minHeight` of 380. Setting
        // the variable causes no render; it is read when a block next renders.
        if (services.length > 0) usualHeight = nativeEvent.layout.height;
      }}
      style={[styles.block, isWaiting && { minHeight: usualHeight }]}
    >
      <View style={styles.heading}>
        <Text style={[ui.body, styles.strong]}>{text.services}</Text>
        <LinkButton label={text.viewAll} accessibilityLabel={`${text.viewFor} ${title}`} onPress={() => onOpen()} />
      </View>
      {isWaiting && <ActivityIndicator color={commerceColors.muted} style={styles.loading} />}
      <Section title={text.included}>{included.map(row)}</Section>
      <Section title={text.selected}>{selected.map(row)}</Section>
      <Section title={text.priority}>
        {priority.map(({ service }) => (
          <ServiceLine
            key={service.id}
            service={service}
            price={plainPrice(service)}
            ticked={false}
            onPress={() => onOpen(service.id)}
          />
        ))}
      </Section>
      {highlights.length > 0 && (
        <View style={styles.section}>
          <Text style={ui.muted}>{text.highlight}</Text>
          <ScrollView
            horizontal
            keyboardShouldPersistTaps="handled"
            showsHorizontalScrollIndicator={false}
            contentContainerStyle={styles.strip}
          >
            {highlights.map(({ service, selection }) => (
              <Pressable
                key={service.id}
                role="button"
                aria-selected={selection !== undefined}
                onPress={() => onOpen(service.id)}
                style={styles.card}
              >
                <View style={styles.cardHead}>
                  <FeatherIcon name="star" size={16} color={commerceColors.accent} />
                  <View style={styles.cardTick}>
                    <ServiceTick ticked={selection !== undefined} />
                  </View>
                </View>
                <Text numberOfLines={2} style={[ui.body, styles.cardName]}>
                  {service.name}
                </Text>
                <Text style={[ui.muted, styles.cardPrice]}>{unitPrice(service, language)}</Text>
              </Pressable>
            ))}
          </ScrollView>
        </View>
      )}
    </View>
  );
}

/**
 * Hides the title along with the rows when a group is empty. The length test works because each
 * caller passes a single mapped array as the children. A second child beside that array would make
 * the length 2, and the title would then show without rows.
 */
const Section = ({ title, children }: { title: string; children: ReactNode[] }) =>
  children.length > 0 && (
    <View style={styles.section}>
      <Text style={ui.muted}>{title}</Text>
      {children}
    </View>
  );

type LineProps = { service: RetailServiceDefinition; price: string; ticked: boolean; label?: string; onPress: () => void };

/**
 * A label replaces the row's own text for screen readers, so the price is then passed as the
 * value. Without a label the value stays undefined, and the name and price are read from the row
 * itself.
 */
const ServiceLine = ({ service, price, ticked, label, onPress }: LineProps) => (
  <Pressable role="button" aria-label={label} aria-valuetext={label && price} onPress={onPress} style={styles.row}>
    <FeatherIcon name="shield" size={16} color={commerceColors.ink} />
    <Text style={[ui.body, styles.name]}>{service.name}</Text>
    <Text style={ui.muted}>{price}</Text>
    <ServiceTick ticked={ticked} />
  </Pressable>
);

const TEXTS = texts({
  services: ['Extra Customized Service', '增值定制服务'],
  viewAll: ['View All', '查看全部'],
  viewFor: ['View services for', '查看服务'],
  included: ['Included Service', '已包含服务'],
  selected: ['Selected Services', '已选增值服务'],
  priority: ['Priority Services', '优先服务'],
  highlight: ['Highlight Service', '推荐服务'],
});

/**
 * The highlight cards are dark: `ink` behind, `surface` for the name. The tick gets a `surface`
 * background of its own to stand out from the card.
 */
const { ink, surface, accent, field } = commerceColors;

/**
 * `loading` grows into the height reserved for a waiting block. `cardName` grows so that the
 * prices line up at the bottom of cards whose names take one or two lines.
 */
const styles = StyleSheet.create({
  block: { marginHorizontal: 16, padding: 12, gap: 12, borderRadius: 8, backgroundColor: field },
  heading: {
    columnGap: 12,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  strong: { flexShrink: 1, ...commerceFonts.semibold },
  loading: { flex: 1 },
  section: { gap: 4 },
  row: { minHeight: 36, flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flex: 1 },
  strip: { gap: 8 },
  card: { width: 148, padding: 12, gap: 8, borderRadius: 8, backgroundColor: ink },
  cardHead: { flexDirection: 'row', justifyContent: 'space-between' },
  cardTick: { borderRadius: 4, backgroundColor: surface },
  cardName: { flexGrow: 1, color: surface },
  cardPrice: { color: accent },
});
