/*
 * Draws the page and the invitation footer as one view, shrinks it to the free space, and tells
 * the customer how far it is. While the picture or the invitation is missing, or when there is an
 * error, a status box takes its place. The view is laid out at full size and only shown smaller,
 * and the ref hands it to the parent. `sharing` is told when the image has loaded or failed, and
 * the caption follows the state that comes back.
 */
import type { Ref } from 'react';
import { ActivityIndicator, type HostInstance, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { FOOTER, InvitationFooter } from '@/features/sharing/InvitationFooter';
import { canShare, sharing, type SharingState } from '@/features/sharing/sharing';
import { shareColors, shareFonts } from '@/features/sharing/tokens';
import { Image } from '@/platform/image';
import { Pressable } from '@/ui/Pressable';

/** The line below the picture. */
export const CAPTION_HEIGHT = 34;

type Props = {
  state: SharingState;
  /** The whole picture. */ ref: Ref<HostInstance>;
  /** The height that it may take. */ room: number;
};

/** The picture as it will be shared, made smaller to fit above the sheet. */
export function SharePreview({ state, ref, room }: Props) {
  const { width: window } = useWindowDimensions();
  const { capture, profile, error, isBusy } = state;
  // An error hides even a picture that is otherwise complete.
  if (!capture || !profile || error) return <Status state={state} />;
  const pageHeight = (FOOTER.width * capture.height) / capture.width;
  const height = pageHeight + FOOTER.height;
  // The tighter limit wins. A capture of 1080 × 2400 gives a `height` of 893.3 + 140 = 1033.3. In
  // a window of 390 with a room of 416, the scale is the smaller of 326 / 402 = 0.81 and 416 /
  // 1033.3 = 0.40, so the frame is about 162 wide.
  const scale = Math.min((window - 64) / FOOTER.width, room / height);
  // A transform doesn't change the space that a view takes in the layout, so the frame gets the
  // scaled size itself and cuts off the rest.
  return (
    <>
      <View style={[styles.frame, { width: FOOTER.width * scale, height: height * scale }]}>
        <View
          ref={ref}
          testID="assembled-share-image"
          // otherwise a phone may have no view that it can draw
          collapsable={false}
          style={[styles.picture, { height, transform: [{ scale }] }]}
        >
          <Image
            testID="share-source"
            source={{ uri: capture.uri }}
            contentFit="fill"
            accessibilityLabel="Your screenshot"
            onLoad={sharing.drawn}
            onError={sharing.notDrawn}
            style={{ width: FOOTER.width, height: pageHeight }}
          />
          <InvitationFooter profile={profile} />
        </View>
      </View>
      <Text accessibilityLiveRegion="polite" maxFontSizeMultiplier={1.2} style={styles.caption}>
        {isBusy ? 'Preparing image…' : canShare(state) ? 'Screenshot ready to share' : 'Preparing screenshot…'}
      </Text>
    </>
  );
}

/**
 * Shows the error, or a waiting text while `error` is empty. Another attempt is offered only when
 * there is a capture, because it loads the invitation and not the picture.
 */
function Status({ state: { isLoading, error, capture } }: { state: SharingState }) {
  return (
    <View style={styles.status}>
      {isLoading && <ActivityIndicator accessibilityLabel="Loading your invitation" color={shareColors.accent} />}
      <Text role="alert" accessibilityLiveRegion="polite" style={styles.message}>
        {error || 'Preparing your invitation…'}
      </Text>
      {error !== '' && capture && (
        <Pressable role="button" onPress={sharing.loadProfile} style={styles.retry}>
          <Text style={styles.retryLabel}>Try again</Text>
        </Pressable>
      )}
    </View>
  );
}

const { surface, accent, ink } = shareColors;
/** Makes text readable on every page. */
const shade = 'rgba(0,0,0,0.6)';

/**
 * `transformOrigin` makes the picture shrink towards the corner where the frame begins; around its
 * centre, it would move out of the frame. The frame takes no touches, so they reach what lies
 * behind it. The caption's height is 10 + 4 of margin, 1 + 1 of padding and a line of 18.
 */
const styles = StyleSheet.create({
  frame: { overflow: 'hidden', borderRadius: 8, pointerEvents: 'none' },
  picture: { width: FOOTER.width, transformOrigin: 'top left', backgroundColor: surface },
  // with its margins as high as CAPTION_HEIGHT
  caption: {
    marginTop: 10,
    marginBottom: 4,
    paddingVertical: 1,
    paddingHorizontal: 12,
    ...shareFonts.regular,
    fontSize: 12,
    lineHeight: 18,
    overflow: 'hidden',
    borderRadius: 10,
    color: surface,
    backgroundColor: shade,
  },
  status: {
    marginHorizontal: 32,
    marginBottom: CAPTION_HEIGHT,
    padding: 20,
    gap: 16,
    alignItems: 'center',
    borderRadius: 16,
    backgroundColor: shade,
  },
  message: { ...shareFonts.medium, fontSize: 15, lineHeight: 22, textAlign: 'center', color: surface },
  retry: { minHeight: 44, paddingHorizontal: 24, justifyContent: 'center', borderRadius: 22, backgroundColor: accent },
  retryLabel: { ...shareFonts.medium, fontSize: 15, lineHeight: 22, color: ink },
});
