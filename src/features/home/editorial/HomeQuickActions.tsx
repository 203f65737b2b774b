import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { homeActions } from '@/features/home/homeTables';
import { homeColors, homeFonts } from '@/ui/commerce/tokens';
import type { Path } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';
import { RecoverableAssetImage } from '@/ui/RecoverableAssetImage';

type Props = { onNavigate(path: Path): void; onUnavailable(label: string): void };

const ROWS = [homeActions.slice(0, 5), homeActions.slice(5)];

export function HomeQuickActions({ onNavigate, onUnavailable }: Props) {
  const { width } = useWindowDimensions();
  const fontSize = 11.5 * Math.min(1, (width - 16) / 386);
  return (
    <View role="group" aria-label="Home actions" style={styles.rows}>
      {ROWS.map((row) => (
        <View key={row[0]?.label} style={styles.row}>
          {row.map(({ label, icon, href }) => (
            <Pressable
              key={label}
              role="button"
              aria-label={label}
              onPress={() => (href ? onNavigate(href) : onUnavailable(label))}
              style={({ pressed }) => [styles.action, pressed && styles.pressed]}
            >
              <RecoverableAssetImage source={icon} contentFit="contain" style={styles.icon} />
              <Text numberOfLines={1} allowFontScaling={false} style={[styles.label, { fontSize }]}>
                {label}
              </Text>
            </Pressable>
          ))}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  rows: { gap: 16 },
  row: { flexDirection: 'row', gap: 8 },
  action: { flex: 1, minWidth: 0, alignItems: 'center' },
  pressed: { opacity: 0.65 },
  icon: { width: 60, height: 60 },
  label: { ...homeFonts.regular, lineHeight: 16, color: homeColors.ink },
});
