/*
 * Looks up a designed state by its id and covers the open page with it, either as a full page or
 * as a sheet over a dimmed background. Both forms fill their parent and build on the same blocks,
 * and both show the bottom bar if the state names a tab. As the bar lies over the content, each
 * form has to reserve its height.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { StateActions, StateDetails } from '@/features/states/StateBlocks';
import { StateBottomNav, StateHeader } from '@/features/states/StateFrame';
import { CatalogSkeleton, StateHero, StateIcon } from '@/features/states/StateHero';
import { getVelmoraStatePage, type VelmoraStatePage } from '@/features/states/statePages';
import { velmoraColors, velmoraTypography } from '@/ui/brand/tokens';

/** Draws a designed state over the page that is open, to judge it there. */
export function StateVariant({ id }: { id: string }) {
  const state = getVelmoraStatePage(id);
  // An unknown id draws nothing, so the page below stays visible and usable.
  if (!state) return null;
  return state.presentation === 'sheet' ? <StateSheet state={state} /> : <StatePage state={state} />;
}

/**
 * The space below the content exceeds the bar's height: without a safe area it is 86 against 62,
 * with one of 34 it is 120 against 92. The last button can thus be scrolled clear of the bar.
 */
function StatePage({ state }: { state: VelmoraStatePage }) {
  const { top, bottom } = useSafeAreaInsets();
  return (
    <View testID={`state-page-${state.id}`} style={[styles.layer, styles.page, { paddingTop: top }]}>
      <StateHeader />
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.content, { paddingBottom: state.nav ? 86 + bottom : 32 }]}
      >
        <StateHero state={state} />
        {state.id === 'G02-S01' && <CatalogSkeleton />}
        <StateDetails state={state} />
        <StateActions state={state} />
      </ScrollView>
      {state.nav && <StateBottomNav active={state.nav} bottom={bottom} />}
    </View>
  );
}

function StateSheet({ state }: { state: VelmoraStatePage }) {
  const { bottom } = useSafeAreaInsets();
  const { id, nav, icon, tone, eyebrow, title, description } = state;
  // Above the bar, the sheet is lifted by the bar's own height, 58 plus the safe area or at least
  // 4. Without a bar it reaches the screen's edge, and the padding inside keeps the buttons off
  // the safe area. This style must follow styles.sheet, whose general padding of 16 it refines.
  const place = nav ? { marginBottom: 58 + Math.max(bottom, 4) } : { paddingBottom: Math.max(bottom, 12) };
  return (
    <View testID={`state-sheet-${id}`} style={[styles.layer, styles.scrim]}>
      <View style={[styles.sheet, place]}>
        <View style={styles.handle} />
        <View style={styles.heading}>
          <StateIcon icon={icon} tone={tone} compact />
          <View style={styles.words}>
            <Text style={styles.eyebrow}>{eyebrow.toUpperCase()}</Text>
            <Text role="heading" style={styles.title}>
              {title}
            </Text>
          </View>
        </View>
        <Text style={styles.description}>{description}</Text>
        <StateDetails state={state} compact />
        <StateActions state={state} horizontal />
      </View>
      {nav && <StateBottomNav active={nav} bottom={bottom} />}
    </View>
  );
}

const { borderStrong, canvas, ink, overlay, secondary, surface } = velmoraColors;

/**
 * The layer's zIndex puts it above its siblings on the page, and the scrim aligns its content to
 * the end, which places the sheet at the bottom.
 */
const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, zIndex: 200 },
  page: { backgroundColor: canvas },
  content: { padding: 16, gap: 12 },
  scrim: { justifyContent: 'flex-end', backgroundColor: overlay },
  sheet: {
    maxHeight: '86%',
    padding: 16,
    gap: 12,
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    backgroundColor: surface,
  },
  handle: { width: 44, height: 4, alignSelf: 'center', borderRadius: 2, backgroundColor: borderStrong },
  heading: { gap: 12, flexDirection: 'row', alignItems: 'center' },
  words: { flex: 1 },
  eyebrow: { fontSize: 11, lineHeight: 15, fontWeight: '800', color: secondary },
  title: { ...velmoraTypography.title, color: ink, textTransform: 'capitalize' },
  description: { ...velmoraTypography.body, color: secondary },
});
