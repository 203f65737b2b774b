import { cloneElement, type PropsWithChildren, type ReactElement, useState } from 'react';
import { Platform, RefreshControl, type RefreshControlProps, StyleSheet, Text } from 'react-native';
import { texts } from '@/core/rules/texts';
import { velmoraColors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';

/** Pull to refresh: pass it as `refreshControl` to anything that scrolls. In a browser it is a button above the content. */
export function VelmoraRefresh({ refreshing, onRefresh, ...props }: RefreshControlProps) {
  // a page also loads by itself, which needs no sign
  const [isPulled, setPulled] = useState(false);
  const [wasRefreshing, setWasRefreshing] = useState(refreshing);
  if (wasRefreshing !== refreshing) {
    setWasRefreshing(refreshing);
    if (wasRefreshing) setPulled(false);
  }
  if (Platform.OS !== 'web') {
    const pull = () => {
      setPulled(true);
      onRefresh?.();
    };
    return (
      <RefreshControl colors={[velmoraColors.accentPressed]} refreshing={refreshing && isPulled} onRefresh={pull} {...props} />
    );
  }
  // React Native for Web passes the scrolling element as the child. The button goes inside, so that it scrolls away.
  const scrolling = props.children as ReactElement<PropsWithChildren>;
  return cloneElement(scrolling, {}, <RefreshButton refreshing={refreshing} onRefresh={onRefresh} />, scrolling.props.children);
}

function RefreshButton({ refreshing, onRefresh }: RefreshControlProps) {
  const { refresh } = useTexts(TEXTS);
  return (
    <Pressable role="button" disabled={refreshing} onPress={onRefresh} style={[styles.button, refreshing && styles.refreshing]}>
      <MaterialIcon name="refresh" size={16} color={velmoraColors.secondary} />
      <Text style={styles.label}>{refresh}</Text>
    </Pressable>
  );
}

const TEXTS = texts({ refresh: ['Refresh', '刷新'] });

const styles = StyleSheet.create({
  button: {
    marginTop: 8,
    paddingVertical: 6,
    paddingHorizontal: 14,
    gap: 4,
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    borderWidth: 1,
    borderColor: velmoraColors.border,
    borderRadius: velmoraRadius.full,
    backgroundColor: velmoraColors.surface,
  },
  label: { ...velmoraTypography.label, color: velmoraColors.secondary },
  refreshing: { opacity: 0.4 },
});
