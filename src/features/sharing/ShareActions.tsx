/*
 * Shows two rows of buttons that scroll sideways, one for the channels and one for the tools, and
 * passes each press on to `sharing`. The view of the picture arrives as a ref and is read only on
 * a press, because it may not exist yet when the buttons are drawn. `disabled` applies to both
 * rows at once, and no state is kept here.
 */
import type { ReactNode, RefObject } from 'react';
import { type HostInstance, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { sharing } from '@/features/sharing/sharing';
import { shareColors, shareFonts } from '@/features/sharing/tokens';
import { FittedText } from '@/platform/fittedText';
import { Image } from '@/platform/image';
import { shareAssets, shareChannels } from '@/ui/assets/share';
import { Pressable } from '@/ui/Pressable';

type Props = { picture: RefObject<HostInstance | null>; disabled: boolean };

/** The apps to share with, and below them what else can be done with the picture. */
export const ShareActions = ({ picture, disabled }: Props) => (
  <View style={styles.rails}>
    <Rail>
      {shareChannels.map(({ label, image }) => (
        <Action key={label} label={label} disabled={disabled} onPress={() => sharing.share(picture.current, label)}>
          <View style={styles.channel}>
            <Image source={image} style={label === 'Snapchat' ? styles.smallMark : styles.mark} />
          </View>
        </Action>
      ))}
    </Rail>
    <View style={styles.divider} />
    <Rail>
      {TOOLS.map(({ label, icon, run }) => (
        <Action key={label} label={label} disabled={disabled} onPress={() => run(picture.current)}>
          <View style={styles.tool}>
            <Image source={icon} style={styles.icon} />
          </View>
        </Action>
      ))}
    </Rail>
  </View>
);

/**
 * Each `run` is called with the current view, but those that hand the picture over ignore it.
 * "More" shares like a channel, only without naming one.
 */
const TOOLS = [
  { label: 'Save Image', icon: shareAssets.imgLucideDownload, run: sharing.save },
  { label: 'Find Similar', icon: shareAssets.imgLucideScanSearch, run: () => sharing.handOver('search') },
  { label: 'Feedback', icon: shareAssets.imgLucideMessageSquareWarning, run: () => sharing.handOver('feedback') },
  { label: 'Support', icon: shareAssets.imgLucideBotMessageSquare, run: () => sharing.handOver('support') },
  { label: 'More', icon: shareAssets.imgLucideEllipsis, run: (picture: HostInstance | null) => sharing.share(picture) },
];

const Rail = ({ children }: { children: ReactNode }) => (
  <ScrollView horizontal showsHorizontalScrollIndicator={false} style={styles.rail} contentContainerStyle={styles.actions}>
    {children}
  </ScrollView>
);

type ActionProps = { label: string; disabled: boolean; onPress(): unknown; children: ReactNode };

/**
 * In a window of 390, each button is (390 - 32) / 4.5 = 79.6 wide. From 600 on, the width stays at
 * 568 / 4.5 = 126.2, because the sheet grows no wider. The 32 are the padding of the row, 16 on
 * each side.
 */
function Action({ label, disabled, onPress, children }: ActionProps) {
  // four and a half fit, so that everybody sees that there are more
  const width = (Math.min(useWindowDimensions().width, WIDEST_SHEET) - 32) / 4.5;
  return (
    <Pressable
      role="button"
      aria-label={label}
      disabled={disabled}
      onPress={onPress}
      style={[styles.action, { width }, disabled && styles.disabled]}
    >
      {children}
      <FittedText maxFontSizeMultiplier={1.1} style={styles.label}>
        {label}
      </FittedText>
    </Pressable>
  );
}

/**
 * The sheet takes this as its maximum width too. With two different values, the number of visible
 * buttons would no longer be right on wide screens.
 */
export const WIDEST_SHEET = 600;

const { border, ink, tab } = shareColors;

const badge = { width: 64, height: 64, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' } as const;

/**
 * `ShareSheet` counts the 241 of `rails` in its own height. Two rows of 88 and the divider take
 * 177, and the remaining 64 become four gaps of 16. `flexGrow: 0` keeps a row from taking that
 * space, since a ScrollView grows by default.
 */
const styles = StyleSheet.create({
  rails: { height: 241, justifyContent: 'space-evenly' },
  rail: { flexGrow: 0 },
  actions: { paddingHorizontal: 16 },
  divider: { height: 1, marginHorizontal: 16, backgroundColor: border },
  action: { height: 88, alignItems: 'center', justifyContent: 'space-between' },
  disabled: { opacity: 0.45 },
  // only Snapchat's mark doesn't cover it
  channel: { ...badge, borderRadius: 16, backgroundColor: '#FFFC00' },
  mark: { width: 64, height: 64 },
  smallMark: { width: 45, height: 45 },
  tool: { ...badge, borderRadius: 32, backgroundColor: tab },
  icon: { width: 28, height: 28 },
  label: { maxWidth: '100%', paddingHorizontal: 3, ...shareFonts.regular, fontSize: 12, lineHeight: 18, color: ink },
});
