/*
 * The bar at the top of a shop page: a back arrow, a title on one line and room for one action.
 * The arrow is also exported on its own, for pages without the full bar. Where a page gives no
 * handler, a press falls through to the app’s shared way of going back.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { FittedText } from '@/platform/fittedText';
import { Image } from '@/platform/image';
import { commerceAssets } from '@/ui/assets/commerce';
import { oneLineTitle } from '@/ui/brand/tokens';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { goBack } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

/**
 * The default also applies when `undefined` is passed, which is why the header can hand on its
 * optional `onBack` unchecked.
 */
export function BackButton({ onPress = goBack }: { onPress?: () => void }) {
  return (
    <Pressable role="button" aria-label="Back" hitSlop={4} onPress={onPress} style={ui.iconButton}>
      <Image source={commerceAssets.back} style={styles.arrow} />
    </Pressable>
  );
}

type Props = { title: string; action?: ReactNode; onBack?: () => void; titleStyle?: StyleProp<TextStyle> };

export function CommerceHeader({ title, action, onBack, titleStyle }: Props) {
  // The space for the status bar is padding on the outer band, so the inner bar keeps its full
  // height of 44 on every phone.
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.band, { paddingTop: top }]}>
      <View style={styles.bar}>
        <BackButton onPress={onBack} />
        <FittedText role="heading" {...oneLineTitle} style={[styles.title, titleStyle]}>
          {title}
        </FittedText>
        <View style={styles.action}>{action}</View>
      </View>
    </View>
  );
}

/**
 * The action’s place stays 44 wide even when it is empty, so the title doesn’t move when an action
 * appears.
 */
const styles = StyleSheet.create({
  arrow: { width: 24, height: 24 },
  band: { backgroundColor: commerceColors.surface },
  bar: { height: 44, paddingHorizontal: 8, flexDirection: 'row', alignItems: 'center' },
  title: {
    flex: 1,
    ...commerceFonts.semibold,
    fontSize: 18,
    lineHeight: 24,
    color: commerceColors.ink,
    textAlign: 'center',
  },
  action: { width: 44, alignItems: 'center' },
});
