import { Platform, Pressable, RefreshControl, type RefreshControlProps, StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { velmoraColors, velmoraTypography } from '@/ui/brand/tokens';
import { useTexts } from '@/ui/hooks/useTexts';

/** Pull to refresh: pass it as `refreshControl` to anything that scrolls. In a browser it is a button. */
export function VelmoraRefresh(props: RefreshControlProps) {
  const { refresh } = useTexts(TEXTS);
  if (Platform.OS !== 'web') return <RefreshControl colors={[velmoraColors.accentPressed]} {...props} />;
  const { refreshing, onRefresh, style, children } = props;
  return (
    <View style={style}>
      <Pressable role="button" disabled={refreshing} onPress={onRefresh} style={styles.button}>
        <Text style={[styles.label, refreshing && styles.refreshing]}>{refresh}</Text>
      </Pressable>
      {children}
    </View>
  );
}

const TEXTS = texts({ refresh: ['Refresh', '刷新'] });

const styles = StyleSheet.create({
  button: { paddingVertical: 6, alignItems: 'center' },
  label: { ...velmoraTypography.label, color: velmoraColors.secondary },
  refreshing: { opacity: 0.4 },
});
