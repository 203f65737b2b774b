/*
 * Draws the upper part of a designed state and the loading placeholders of a catalog. The tone
 * steers the look: it gives the surface and the accent colours, and decides whether the mascot or
 * a plain icon disc is shown. StateIcon is exported because the sheet uses its small form without
 * the rest of the hero. The state's icon is a key that STATE_ICONS turns into the name of a drawn
 * icon.
 */
import { StyleSheet, Text, View } from 'react-native';
import { STATE_ICONS, type VelmoraStatePage } from '@/features/states/statePages';
import { toneColor, toneSurface } from '@/features/states/tones';
import { Image } from '@/platform/image';
import { VELMORA_MASCOT_SOURCE } from '@/ui/assets/brand';
import { velmoraColors, velmoraRadius } from '@/ui/brand/tokens';
import { MaterialIcon } from '@/ui/MaterialIcon';

/**
 * The query field and the status pill appear just for states that have them. The query is a
 * picture of a search field and takes no input.
 */
export function StateHero({ state }: { state: VelmoraStatePage }) {
  const { id, eyebrow, query, tone, icon, title, description, status } = state;
  // For the neutral tone, the mascot and the badge share a wrapper. The hero centres its children,
  // so the wrapper shrinks to the picture's 170 by 138 and the badge, placed absolutely, sits on
  // the picture's lower right corner and not on that of the hero.
  return (
    <View style={[styles.hero, { backgroundColor: toneSurface(tone) }]}>
      <View style={styles.top}>
        <Text style={styles.small}>{eyebrow.toUpperCase()}</Text>
        <Text style={styles.small}>{id}</Text>
      </View>
      {query && (
        <View style={styles.query}>
          <MaterialIcon name="search" size={18} color={muted} />
          <Text numberOfLines={1} style={styles.queryText}>
            {query}
          </Text>
        </View>
      )}
      {tone === 'neutral' ? (
        <View>
          <Image aria-hidden source={VELMORA_MASCOT_SOURCE} contentFit="contain" style={styles.mascot} />
          <View style={styles.badge}>
            <MaterialIcon name={STATE_ICONS[icon]} size={25} color={toneColor(tone)} />
          </View>
        </View>
      ) : (
        <StateIcon icon={icon} tone={tone} />
      )}
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      <Text style={styles.description}>{description}</Text>
      {status && (
        <View style={[styles.status, { backgroundColor: toneSurface(tone) }]}>
          <View style={[styles.dot, { backgroundColor: toneColor(tone) }]} />
          <Text style={[styles.statusText, { color: toneColor(tone) }]}>{status}</Text>
        </View>
      )}
    </View>
  );
}

/**
 * Picking the two fields from the state's type makes the compiler report a change of its icons or
 * tones here as well.
 */
type IconProps = Pick<VelmoraStatePage, 'icon' | 'tone'> & { compact?: boolean };

export function StateIcon({ icon, tone, compact = false }: IconProps) {
  // The radius is half of this size, which keeps the disc round: 24 for the compact form of 48, 40
  // for the large one of 80.
  const size = compact ? 48 : 80;
  return (
    <View style={[styles.disc, { width: size, height: size, borderRadius: size / 2, backgroundColor: toneSurface(tone) }]}>
      <MaterialIcon name={STATE_ICONS[icon]} size={compact ? 24 : 38} color={toneColor(tone)} />
    </View>
  );
}

/** The places of products that are still loading. */
export const CatalogSkeleton = () => (
  <View role="progressbar" style={styles.skeleton}>
    {[1, 2, 3, 4].map((place) => (
      <View key={place} style={styles.card}>
        <View style={styles.picture} />
        <View style={[styles.line, { width: '88%' }]} />
        <View style={[styles.line, { width: '58%' }]} />
      </View>
    ))}
  </View>
);

const { accent, border, ink, muted, secondary, surface, surfacePressed } = velmoraColors;

/**
 * The skeleton's cards take 48% of the width, so two fit in a row with 4% left between them, and
 * the four places make two rows. The rows top and query need a width of 100% because the hero
 * centres its children and would otherwise shrink them to their content.
 */
const styles = StyleSheet.create({
  hero: { padding: 16, gap: 12, alignItems: 'center', borderWidth: 1, borderColor: border, borderRadius: velmoraRadius.hero },
  top: { width: '100%', flexDirection: 'row', justifyContent: 'space-between' },
  small: { fontSize: 11, lineHeight: 15, fontWeight: '800', color: secondary },
  query: {
    width: '100%',
    minHeight: 44,
    paddingHorizontal: 12,
    gap: 8,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: border,
    borderRadius: 22,
    backgroundColor: surface,
  },
  queryText: { flex: 1, fontSize: 14, color: ink },
  mascot: { width: 170, height: 138 },
  badge: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: accent,
  },
  disc: { alignItems: 'center', justifyContent: 'center' },
  title: { fontSize: 24, lineHeight: 30, fontWeight: '900', color: ink, textAlign: 'center' },
  description: { fontSize: 14, lineHeight: 20, color: secondary, textAlign: 'center' },
  status: { paddingVertical: 6, paddingHorizontal: 12, gap: 8, flexDirection: 'row', alignItems: 'center', borderRadius: 16 },
  dot: { width: 7, height: 7, borderRadius: 4 },
  statusText: { fontSize: 13, lineHeight: 18, fontWeight: '700' },
  skeleton: { rowGap: 16, flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between' },
  card: { width: '48%', gap: 8 },
  picture: { aspectRatio: 1, borderRadius: 8, backgroundColor: surfacePressed },
  line: { height: 12, borderRadius: 4, backgroundColor: surfacePressed },
});
