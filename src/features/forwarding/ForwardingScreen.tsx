/*
 * Explains the forwarding service and shows the warehouse address that customers give to a shop.
 * Only the address is loaded; the steps, parcel types, services and links come from the constant
 * lists below. The screen passes the whole load state to the address card, which handles loading,
 * failure, retry and copying itself. The other sections therefore stay usable when the address
 * can't be loaded.
 */
import { StyleSheet, Text, View } from 'react-native';
import { mobileRepositories } from '@/backend/app/repositories';
import type { ForwardingRepository, ForwardingWarehouseAddress } from '@/core/contracts/forwarding';
import { AddressFailure } from '@/features/forwarding/AddressFailure';
import { StepNumber } from '@/ui/brand/formParts';
import { textStyles } from '@/ui/brand/textStyles';
import { Image } from '@/platform/image';
import { FORWARDING_SOURCE } from '@/ui/assets/parcels';
import { VelmoraCard } from '@/ui/brand/controls';
import { velmoraColors as colors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { VelmoraHeader } from '@/ui/brand/VelmoraHeader';
import { VelmoraScreen } from '@/ui/brand/VelmoraScreen';
import { Column } from '@/ui/Column';
import { useCopy } from '@/ui/hooks/useCopy';
import { type Loadable, useLoad } from '@/ui/hooks/useLoad';
import { MaterialIcon, type MaterialIconName } from '@/ui/MaterialIcon';
import { openPage, type Path } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

/**
 * Both are optional: the app's own repository is the default, and a missing copyText is passed on
 * to useCopy as undefined.
 */
type Props = { copyText?(address: string): Promise<void>; repository?: Pick<ForwardingRepository, 'getWarehouseAddress'> };

/** The address of our warehouse, for customers who order from a Chinese shop themselves. */
export function ForwardingScreen({ copyText, repository = mobileRepositories.forwarding }: Props) {
  // The key has no customer or language in it, so every use of this key stands for the same
  // address.
  const address = useLoad(['warehouse address'], () => repository.getWarehouseAddress(), { on: 'open' });
  return (
    <VelmoraScreen>
      <VelmoraHeader />
      <View style={styles.hero}>
        <View style={styles.row}>
          <View style={[styles.grow, styles.promise]}>
            <Text role="heading" maxFontSizeMultiplier={1.2} style={styles.title}>
              {'Shop yourself.\nWe ship it\nworldwide.'}
            </Text>
            <Text style={textStyles.body}>Buy from any Chinese store. We receive, inspect and ship to you.</Text>
          </View>
          <Image aria-hidden source={FORWARDING_SOURCE} contentFit="contain" style={styles.art} />
        </View>
        <Pressable
          role="button"
          aria-label="Pre-declare package"
          onPress={() => openPage('/forwarding/new')}
          style={styles.declare}
        >
          <Text style={styles.declareText}>Pre-declare package</Text>
          <MaterialIcon name="chevron-right" size={20} color={colors.surface} />
        </Pressable>
      </View>
      <VelmoraCard>
        <View style={styles.steps}>
          {STEPS.map(([icon, title, line], index) => (
            <Column key={title} word={80} style={styles.step}>
              <View style={styles.stepIcon}>
                <StepNumber of={index + 1} isCurrent />
                <MaterialIcon name={icon} size={26} color={colors.ink} />
              </View>
              <Text maxFontSizeMultiplier={1.2} style={styles.stepTitle}>
                {title}
              </Text>
              <Text style={[textStyles.muted, styles.centred]}>{line}</Text>
            </Column>
          ))}
        </View>
      </VelmoraCard>
      <AddressCard address={address} copyText={copyText} />
      <Facts title="Supported parcel types" link="View all ›" path="/categories" facts={TYPES} />
      <Facts title="Included warehouse services" link="Learn more ›" path="/help-center" facts={SERVICES} />
      <View style={styles.banner}>
        <MaterialIcon name="block" size={22} color={colors.danger} />
        <View style={styles.grow}>
          <Text style={textStyles.strong}>Prohibited & restricted items</Text>
          <Text style={textStyles.muted}>
            Dangerous goods, liquids, powders, batteries, counterfeit items, cash, weapons, and other restricted goods are not
            accepted.
          </Text>
          <Link label="View details ›" path="/terms/prohibited" />
        </View>
      </View>
      <View style={styles.links}>
        {LINKS.map(([icon, label, path]) => (
          <Pressable key={label} role="link" aria-label={label} onPress={() => openPage(path)} style={styles.quickLink}>
            <MaterialIcon name={icon} size={24} color={colors.ink} />
            <Text style={[textStyles.muted, styles.centred]}>{label}</Text>
          </Pressable>
        ))}
      </View>
    </VelmoraScreen>
  );
}

/**
 * Takes the whole load state and not just the address, because the card needs to tell a first load
 * from a failure and offer a retry.
 */
type AddressProps = { address: Loadable<ForwardingWarehouseAddress>; copyText?(address: string): Promise<void> };

/**
 * While a retry runs, loading is true again, so the failure message gives way to the address line
 * or to "Loading address…". Recipient and phone show a dash until there is data.
 */
function AddressCard({ address: { data: address, failed, loading, retry }, copyText }: AddressProps) {
  const { copy, isCopied } = useCopy(copyText);
  // Asks about this exact text, so the check mark is tied to the address on the card and not to
  // any earlier copy. The test for undefined comes first, because there is no fullAddress to ask
  // about before the load.
  const hasCopied = address !== undefined && isCopied(address.fullAddress);
  // Copies fullAddress as the backend gives it, not the shorter line that the card puts together.
  // Until the address is there, the button is disabled and muted, and the condition in onPress
  // also lets TypeScript know that the address exists. After copying, only the icon changes; the
  // label stays.
  const copyButton = (
    <Pressable
      role="button"
      aria-label="Copy warehouse address"
      disabled={!address}
      onPress={() => address && copy(address.fullAddress)}
      style={styles.copy}
    >
      <MaterialIcon name={hasCopied ? 'check' : 'content-copy'} size={16} color={address ? colors.ink : colors.muted} />
      <Text style={[textStyles.strong, !address && styles.inactive]}>Copy</Text>
    </Pressable>
  );
  // The company name and the hint about the Member ID are fixed text and appear at once, whatever
  // the state of the load.
  return (
    <VelmoraCard title="Velmora China Warehouse" action={copyButton}>
      <View style={styles.row}>
        <MaterialIcon name="place" size={22} color={colors.ink} />
        <View style={styles.grow}>
          <Text style={textStyles.strong}>Velmora Logistics (Shenzhen) Co., Ltd.</Text>
          {failed && !loading ? (
            <AddressFailure onRetry={retry} />
          ) : (
            <Text style={textStyles.muted}>{address ? shortWarehouseAddress(address) : 'Loading address…'}</Text>
          )}
        </View>
      </View>
      <View style={styles.band}>
        <View style={styles.cell}>
          <Text style={textStyles.muted}>Recipient Name</Text>
          <Text style={textStyles.strong}>{address?.recipient ?? '—'}</Text>
        </View>
        <View style={styles.cell}>
          <Text style={textStyles.muted}>Phone Number</Text>
          <Text style={textStyles.strong}>{address?.phone ?? '—'}</Text>
        </View>
      </View>
      <View style={styles.row}>
        <MaterialIcon name="info-outline" size={18} color={colors.secondary} />
        <Text style={[textStyles.muted, styles.grow]}>
          Add your Velmora Member ID after the recipient name (e.g., Velmora123456).
        </Text>
      </View>
    </VelmoraCard>
  );
}

/**
 * Joins the parts with fixed punctuation: A, B, C, 1 and D as line, city, region, postal code and
 * country give "A, B, C 1, D". An empty part is not skipped, so its comma or space remains.
 */
const shortWarehouseAddress = ({ line1, city, region, postalCode, country }: ForwardingWarehouseAddress) =>
  `${line1}, ${city}, ${region} ${postalCode}, ${country}`;

/**
 * Read by position: icon, title, line. The steps, parcel types and services share this shape, so a
 * change of the order affects all three lists.
 */
type Fact = [icon: MaterialIconName, title: string, line: string];
type FactsProps = { title: string; link: string; path: Path; facts: Fact[] };

/**
 * The name is the React key, so titles must be unique within one list. The icon also decides the
 * colour: 'check' is drawn in the success colour, every other icon in ink.
 */
const Facts = ({ title, link, path, facts }: FactsProps) => (
  <VelmoraCard title={title} action={<Link label={link} path={path} />}>
    {facts.map(([icon, name, line]) => (
      <View key={name} style={styles.row}>
        <MaterialIcon name={icon} size={20} color={icon === 'check' ? colors.success : colors.ink} />
        <View style={styles.grow}>
          <Text style={textStyles.strong}>{name}</Text>
          <Text style={textStyles.muted}>{line}</Text>
        </View>
      </View>
    ))}
  </VelmoraCard>
);

/**
 * The label is both the visible text and the accessible name, including the arrow at its end.
 */
const Link = ({ label, path }: { label: string; path: Path }) => (
  <Pressable role="link" aria-label={label} onPress={() => openPage(path)} style={styles.link}>
    <Text style={[textStyles.body, styles.linkText]}>{label}</Text>
  </Pressable>
);

/**
 * The order counts, because the number of a step is its index plus one: "Buy" gets 1 and
 * "Consolidate and ship" gets 3. Each number is drawn as current, since this is an explanation and
 * not progress. Titles are keys here too.
 */
const STEPS: Fact[] = [
  ['shopping-cart', 'Buy', 'Shop on any Chinese store and pay.'],
  ['warehouse', 'Send to warehouse', 'Provide our warehouse address at checkout.'],
  ['public', 'Consolidate and ship', 'We inspect, consolidate and ship to you.'],
];

/**
 * None of these uses 'check', so all their icons are drawn in ink.
 */
const TYPES: Fact[] = [
  ['checkroom', 'General goods', 'Clothes, shoes, bags, toys, daily items'],
  ['smartphone', 'Electronics', 'Phones, tablets, accessories'],
  ['eco', 'Beauty & personal care', 'Skincare, makeup, toiletries'],
  ['sports-basketball', 'Sports & outdoor', 'Equipment, gear, accessories'],
];

/**
 * These promises, such as the 30 free days, are plain text in the app and don't follow any setting
 * of the backend. A change of the service has to be made here as well.
 */
const SERVICES: Fact[] = [
  ['check', 'Parcel receipt & photo', 'We confirm and photograph your items'],
  ['check', 'Quality check', 'Visual inspection and condition check'],
  ['check', 'Storage (Free up to 30 days)', 'Longer storage available for a fee'],
  ['check', 'Consolidation', 'Repack and combine to save on shipping'],
  ['check', 'Repackaging', 'Remove original packaging, protect items'],
];

/**
 * The tiles share one row equally and don't wrap, so each further entry makes all of them
 * narrower. The label is the key and must be unique.
 */
const LINKS: [MaterialIconName, label: string, path: Path][] = [
  ['calculate', 'Freight estimate', '/freight-estimate'],
  ['place', 'Track package', '/parcels'],
  ['help-outline', 'Help center', '/help-center'],
];

/**
 * Several sections share these styles: row lays out the hero, the address card and every fact, so
 * changing it moves all of them. The two cells of the band grow from the width of their content,
 * while grow takes the remaining space whatever it contains. The minimum heights of 44 keep the
 * text buttons and links easy to press.
 */
const styles = StyleSheet.create({
  grow: { flex: 1 },
  centred: { textAlign: 'center' },
  hero: { padding: 16, gap: 12, borderRadius: velmoraRadius.hero, backgroundColor: colors.accent },
  promise: { gap: 8 },
  title: { ...velmoraTypography.heading, color: colors.ink },
  art: { width: 116, height: 100 },
  declare: {
    minHeight: 44,
    paddingLeft: 16,
    paddingRight: 8,
    gap: 4,
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    borderRadius: velmoraRadius.full,
    backgroundColor: colors.ink,
  },
  declareText: { flexShrink: 1, ...velmoraTypography.body, fontWeight: '700', color: colors.surface },
  steps: { gap: 8, flexDirection: 'row', flexWrap: 'wrap' },
  step: { gap: 4, alignItems: 'center' },
  stepTitle: { ...velmoraTypography.label, fontWeight: '700', color: colors.ink, textAlign: 'center' },
  stepIcon: { marginBottom: 4, gap: 6, flexDirection: 'row', alignItems: 'center' },
  inactive: { color: colors.muted },
  cell: { flexGrow: 1, flexShrink: 1 },
  copy: { minHeight: 44, gap: 6, flexDirection: 'row', alignItems: 'center' },
  row: { minHeight: 40, gap: 10, flexDirection: 'row', alignItems: 'center' },
  band: { padding: 12, gap: 12, flexDirection: 'row', borderRadius: velmoraRadius.lg, backgroundColor: colors.accentSoft },
  banner: { padding: 14, gap: 12, flexDirection: 'row', borderRadius: velmoraRadius.card, backgroundColor: colors.dangerSoft },
  link: { minHeight: 44, justifyContent: 'center' },
  linkText: { fontWeight: '700' },
  links: { gap: 8, flexDirection: 'row' },
  quickLink: {
    flex: 1,
    minHeight: 72,
    gap: 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: velmoraRadius.card,
    backgroundColor: colors.surface,
  },
});
