/*
 * Puts the share sheet together: the preview above, the buttons at the bottom, and a notice over
 * the preview when there is one. All of it follows the store of `sharing`; the sheet itself holds
 * only the ref to the picture. It also works out the heights, so that the preview gets what the
 * window leaves after the sheet, the top padding and the caption.
 */
import { useRef } from 'react';
import { type HostInstance, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import { ShareActions, WIDEST_SHEET } from '@/features/sharing/ShareActions';
import { CAPTION_HEIGHT, SharePreview } from '@/features/sharing/SharePreview';
import { canShare, sharing } from '@/features/sharing/sharing';
import { shareColors, shareFonts } from '@/features/sharing/tokens';
import { FittedText } from '@/platform/fittedText';
import { oneLineTitle } from '@/ui/brand/tokens';
import { ModalSurface } from '@/ui/ModalSurface';
import { Pressable } from '@/ui/Pressable';

/** Shares the picture of a page with an invitation, or takes the picture to photo search or the assistant. */
export function ShareSheet() {
  const state = useStore(sharing.store);
  // `SharePreview` fills this with the view of the whole picture, and `ShareActions` reads it on a
  // press. It is null while a status is shown instead.
  const picture = useRef<HostInstance>(null);
  const window = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const paddingTop = Math.max(insets.top, 20);
  const paddingBottom = Math.max(insets.bottom, 16);
  // 313 is the header of 72 and the `rails` of 241, so a change to either belongs here too. With
  // insets of 47 and 34, the sheet is 347 high, and a window of 844 leaves 844 - 347 - 47 - 34 =
  // 416 for the picture. In a very low window the result could be negative, so the picture is
  // given at least 100.
  const height = 313 + paddingBottom;
  return (
    <ModalSurface
      visible={state.isOpen}
      label="Share Velmora"
      onClose={sharing.close}
      enter="fade"
      place="full"
      backdrop={shareColors.scrim}
      backdropLabel="Close screenshot sharing"
    >
      <View testID="screenshot-share-sheet" style={styles.window}>
        <View style={[styles.preview, { paddingTop }]}>
          <SharePreview ref={picture} state={state} room={Math.max(100, window.height - height - paddingTop - CAPTION_HEIGHT)} />
        </View>
        <View style={[styles.sheet, { height, paddingBottom }]}>
          <View style={styles.header}>
            <View style={styles.handle} />
            <FittedText role="heading" {...oneLineTitle} style={styles.title}>
              Share Velmora
            </FittedText>
          </View>
          <ShareActions picture={picture} disabled={!canShare(state)} />
        </View>
        {state.notice !== '' && (
          <Pressable onPress={sharing.clearNotice} style={[styles.notice, { bottom: height + 28 }]}>
            <Text role="alert" accessibilityLiveRegion="polite" style={styles.noticeText}>
              {state.notice}
            </Text>
          </Pressable>
        )}
      </View>
    </ModalSurface>
  );
}

const { surface, ink, disabled } = shareColors;

/**
 * `box-none` lets touches beside the sheet through to the backdrop, which closes it.
 */
const styles = StyleSheet.create({
  window: { flex: 1, pointerEvents: 'box-none' },
  preview: { flex: 1, alignItems: 'center', justifyContent: 'flex-end', pointerEvents: 'box-none' },
  sheet: {
    width: '100%',
    maxWidth: WIDEST_SHEET,
    alignSelf: 'center',
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    backgroundColor: surface,
  },
  header: { height: 72, paddingTop: 10, gap: 14, alignItems: 'center' },
  handle: { width: 40, height: 4, borderRadius: 2, backgroundColor: disabled },
  title: { ...shareFonts.semibold, fontSize: 18, lineHeight: 26, color: ink },
  notice: {
    position: 'absolute',
    left: 16,
    right: 16,
    minHeight: 48,
    paddingVertical: 12,
    paddingHorizontal: 16,
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: ink,
  },
  noticeText: { ...shareFonts.regular, fontSize: 14, lineHeight: 20, textAlign: 'center', color: surface },
});
