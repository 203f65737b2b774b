/*
 * Draws the puzzle and turns the position of the slider into an answer. The offset of the thumb is
 * kept here in screen units; the track reports changes to it, and the picture receives it as a
 * share of the full travel. On release the same share is converted to picture pixels and passed to
 * the flow. The flow decides whether the answer is right, and its error, busy and verified states
 * come back as title, veil, icon or message.
 */
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import type { SliderCaptcha } from '@/core/contracts/authFlow';
import type { AuthFlowController, AuthFlowState } from '@/core/state/authFlowState';
import { AuthIcon, AuthNotice } from '@/features/auth/kit/controls';
import { captchaProblem } from '@/features/auth/pages/captchaProblem';
import { CaptchaTrack, THUMB } from '@/features/auth/pages/CaptchaTrack';
import { authColors, authFonts } from '@/features/auth/tokens';
import { useClock } from '@/ui/hooks/useClock';
import { Image } from '@/platform/image';
import { authAssets } from '@/ui/assets/auth';
import { Pressable } from '@/ui/Pressable';

type Props = { flow: AuthFlowController; onReport: () => void };

/**
 * A picture with a gap, and a piece to slide into it. Positions are in pixels of the picture, not of the screen. Give
 * it a new `key` for every puzzle.
 */
export function CaptchaPuzzle({ flow, onReport }: Props) {
  const { captcha, captchaVerified, busy } = flow;
  // The 64 are the paddings of 16 on both sides of the window and of the card. 338 is the card's
  // largest width, 370, less its own padding. A window 360 wide gives a picture of 296 and a
  // travel of 248.
  const width = Math.min(useWindowDimensions().width - 64, 338);
  const travel = width - THUMB;
  const [offset, setOffset] = useState(0);
  const [imageFailed, setImageFailed] = useState(false);
  const problem = captchaProblem(flow, useClock(flow.phase === 'captcha'), imageFailed);

  // After a wrong answer the piece returns to the start, because it would cover the message on the track.
  const [lastError, setLastError] = useState(flow.error);
  // Compares with the last error during render, so the piece is back before the message is
  // painted. Storing the new error first ends the comparison; without it React would render in a
  // loop.
  if (flow.error !== lastError) {
    setLastError(flow.error);
    if (flow.error && !captchaVerified) setOffset(0);
  }

  // Thumb and piece cover different distances, so the share of the way is what counts. With a
  // travel of 290, a picture of 300 and a piece of 50, a release at 145 is half the way and
  // answers 125. Without a puzzle nothing is sent.
  const answer = (released: number, elapsedMs: number) => {
    if (captcha) void flow.solveCaptcha((released / travel) * (captcha.width - captcha.pieceWidth), Math.round(elapsedMs));
  };

  // Clears the error of an earlier report, so the form doesn't open with it.
  const report = () => {
    flow.clearCaptchaReportError();
    onReport();
  };

  return (
    <View style={styles.content}>
      <Text role="heading" style={styles.title}>
        {problem === 'blocked' ? 'Too many attempts' : titleOf(flow)}
      </Text>
      <View style={styles.frame}>
        {captcha && !imageFailed ? (
          <Picture
            captcha={captcha}
            scale={width / captcha.width}
            progress={offset / travel}
            onError={() => setImageFailed(true)}
          />
        ) : (
          <View style={styles.empty}>
            {busy ? <ActivityIndicator color={authColors.ink} /> : <AuthIcon source={authAssets.error} width={32} />}
          </View>
        )}
        {problem && problem !== 'unloaded' && <View style={[styles.over, styles.veil]} />}
        {captchaVerified && (
          <View style={styles.over}>
            <AuthIcon source={authAssets.success} width={48} />
          </View>
        )}
      </View>
      <CaptchaTrack flow={flow} problem={problem} travel={travel} offset={offset} onSlide={setOffset} onRelease={answer} />
      {!problem && <AuthNotice text={flow.error} />}
      <View style={styles.utilities}>
        <Pressable role="button" aria-label="Refresh security puzzle" disabled={busy} hitSlop={8} onPress={flow.refreshCaptcha}>
          <AuthIcon source={authAssets.refresh} />
        </Pressable>
        <Pressable role="button" aria-label="Report CAPTCHA" disabled={busy} hitSlop={8} onPress={report}>
          <AuthIcon source={authAssets.report} />
        </Pressable>
      </View>
    </View>
  );
}

type PictureProps = { captcha: SliderCaptcha; scale: number; progress: number; onError: () => void };

/**
 * Scales picture and piece by the same factor, so the gap and the piece keep matching. If either
 * image fails, the puzzle shows its placeholder until it is mounted again with a new key.
 */
function Picture({ captcha, scale, progress, onError }: PictureProps) {
  const { width, height, pieceWidth, pieceHeight, pieceY } = captcha;
  // Progress runs from 0 to 1. At 1 the right edge of the piece meets the right edge of the
  // picture, which is the same mapping that the answer uses.
  const piece = {
    left: progress * (width - pieceWidth) * scale,
    top: pieceY * scale,
    width: pieceWidth * scale,
    height: pieceHeight * scale,
  };
  return (
    <View style={{ height: height * scale }}>
      <Image
        source={captcha.backgroundImage}
        accessibilityLabel="Security puzzle background"
        contentFit="fill"
        onError={onError}
        style={StyleSheet.absoluteFill}
      />
      <Image source={captcha.pieceImage} aria-hidden contentFit="fill" onError={onError} style={[styles.piece, piece]} />
    </View>
  );
}

/**
 * While busy, an existing puzzle means that an answer is being checked, and none means that one is
 * loading. Once verified, the plain title stays even if the flow is busy.
 */
function titleOf({ busy, captcha, captchaVerified }: AuthFlowState): string {
  if (!busy || captchaVerified) return 'Security check';
  return captcha ? 'Verifying...' : 'Loading...';
}

/**
 * The frame clips the picture, the piece and the veil to its rounded corners.
 */
const styles = StyleSheet.create({
  content: { gap: 16 },
  title: { paddingRight: 32, ...authFonts.medium, fontSize: 18, lineHeight: 24, color: authColors.ink },
  frame: { overflow: 'hidden', borderRadius: 8, backgroundColor: authColors.surfaceMuted },
  empty: { height: 190, alignItems: 'center', justifyContent: 'center' },
  piece: { position: 'absolute' },
  over: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  veil: { backgroundColor: 'rgba(255, 255, 255, 0.55)' },
  utilities: { flexDirection: 'row', justifyContent: 'flex-end', gap: 20 },
});
