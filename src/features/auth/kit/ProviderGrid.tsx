/*
 * Lays out round icon buttons for sign-in services, four to a row, and hands the id of the pressed
 * one to `onPress`. The tile size follows from the width of the grid: the first render assumes the
 * full width, then `onLayout` stores the measured one and the size is computed again. `expanded`
 * switches the list, gaps, size limit and border colour together, and hides the caption and the
 * button for more options.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { AuthIcon } from '@/features/auth/kit/controls';
import { authProviders, expandedAuthProviders } from '@/features/auth/kit/providers';
import { authStyles } from '@/features/auth/kit/styles';
import { authColors } from '@/features/auth/tokens';
import { authAssets } from '@/ui/assets/auth';
import { Pressable } from '@/ui/Pressable';

const COLUMNS = 4;
const WIDTH = 370;

type Props = {
  onPress: (id: string) => void;
  busy: boolean;
  /** Shows all services. */
  expanded?: boolean;
  onMore?: () => void;
};

/** Other services to sign in with. Whether a service is available is known only after a press. */
export function ProviderGrid({ onPress, busy, expanded = false, onMore }: Props) {
  // Starts at the grid's `maxWidth`, so on wide screens the first layout already matches and
  // nothing jumps.
  const [width, setWidth] = useState(WIDTH);
  const { providers, columnGap, rowGap, largest, borderColor } = expanded ? EXPANDED : COLLAPSED;
  // What is left for each tile after the three gaps. Collapsed at 335 points: (335 - 60) / 4 =
  // 68.75, rounded down to 68.5, and four tiles with gaps take 334. At 370 the share is 77.5, so
  // the limit of 75 applies.
  const share = (width - (COLUMNS - 1) * columnGap) / COLUMNS;
  // rounded down to half points, because a row that is slightly too wide would lose its last tile
  const size = Math.min(largest, Math.floor(share * 2) / 2);
  return (
    <View style={authStyles.gap}>
      {!expanded && <Text style={authStyles.caption}>Or continue with</Text>}
      <View onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)} style={[styles.grid, { columnGap, rowGap }]}>
        {providers.map(({ id, name, ...icon }) => (
          <Pressable
            key={id}
            role="button"
            aria-label={`Continue with ${name}`}
            disabled={busy}
            onPress={() => onPress(id)}
            style={[styles.tile, { width: size, height: size, borderRadius: size / 2, borderColor }]}
          >
            <AuthIcon {...icon} />
          </Pressable>
        ))}
      </View>
      {!expanded && onMore && (
        <Pressable
          role="button"
          aria-label="More sign-in options"
          hitSlop={12}
          disabled={busy}
          onPress={onMore}
          style={styles.more}
        >
          <AuthIcon source={authAssets.more} width={16} />
        </Pressable>
      )}
    </View>
  );
}

/**
 * `largest` caps the tiles on wide screens; the rest of the row is then split evenly at both sides
 * by `justifyContent`.
 */
const COLLAPSED = { providers: authProviders, columnGap: 20, rowGap: 16, largest: 75, borderColor: '#EEEEEE' };
const EXPANDED = {
  providers: expandedAuthProviders,
  columnGap: 14,
  rowGap: 14,
  largest: 82,
  borderColor: authColors.border,
};

const styles = StyleSheet.create({
  grid: {
    width: '100%',
    maxWidth: WIDTH,
    alignSelf: 'center',
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
  },
  tile: { alignItems: 'center', justifyContent: 'center', borderWidth: 1 },
  more: { alignSelf: 'center' },
});
