/*
 * Decides what fills the space above the controls, by a fixed order of checks: a running
 * recognition, then the photo, then a camera that isn't allowed, then one that failed. If none
 * applies, the stage stays clear for the camera picture behind it, with a spinner while that is on
 * its way. The order matters, because a photo chosen from the library is shown even if the camera
 * is forbidden or broken.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { PhotoRecognitionMotion, STATUS_HEIGHT } from '@/features/photoSearch/PhotoRecognitionMotion';
import type { PhotoSearch } from '@/features/photoSearch/usePhotoSearch';
import { searchColors, searchFonts } from '@/features/search/tokens';
import { Image } from '@/platform/image';
import { Action } from '@/ui/commerce/controls';
import { useLongerThan } from '@/ui/hooks/useLongerThan';
import { useTexts } from '@/ui/hooks/useTexts';

/** The area above the controls: the photo, or what the camera needs before it can show something. */
export function PhotoStage({ search, isRecognising }: { search: PhotoSearch; isRecognising: boolean }) {
  const text = useTexts(TEXTS);
  const { photo, preview, hasAgreed, permission } = search;
  // the system needs a moment to tell that the camera is allowed
  const isForbidden = useLongerThan(!permission.isAllowed, 300);

  // The photo can still be missing here, when a scan is just taking it. The animation then runs
  // over the camera picture.
  if (isRecognising) {
    return (
      <View style={styles.stage}>
        {photo && <Image source={{ uri: photo.uri }} contentFit="cover" style={styles.recognised} />}
        <PhotoRecognitionMotion onCancel={search.pause} />
      </View>
    );
  }
  if (photo) return <Image source={{ uri: photo.uri }} contentFit="contain" style={styles.stage} />;
  // `isAllowed` is checked directly too, so the message goes as soon as access is given.
  if (hasAgreed && !permission.isAllowed && isForbidden) {
    // Once the system no longer lets the app ask, only the settings can help.
    return permission.canAsk ? (
      <Problem message={text.forbidden} action={text.allow} onPress={() => void search.allowCamera()} />
    ) : (
      <Problem message={text.forbidden} action={text.settings} onPress={() => void search.openSettings()} />
    );
  }
  if (preview.failed) return <Problem message={text.failed} action={text.restart} onPress={preview.retry} />;
  // Three cases: undefined means the stored consent is still being read, so the spinner shows.
  // False leaves the stage empty. True shows the spinner until the preview is ready.
  const isStarting = hasAgreed === undefined || (hasAgreed && !preview.ready);
  return (
    <View style={[styles.stage, styles.middle]}>
      {isStarting && <ActivityIndicator size="large" accessibilityLabel={text.starting} color={searchColors.iconOnDark} />}
    </View>
  );
}

const Problem = ({ message, action, onPress }: { message: string; action: string; onPress(): void }) => (
  <View style={[styles.stage, styles.middle]}>
    <Text accessibilityLiveRegion="polite" style={styles.message}>
      {message}
    </Text>
    <Action label={action} onPress={onPress} />
  </View>
);

const TEXTS = texts({
  starting: ['Starting camera', '正在启动相机'],
  failed: ['The camera couldn’t start. Please try again.', '相机未能启动，请重试。'],
  restart: ['Restart camera', '重新启动相机'],
  forbidden: ['Allow camera access to photograph or scan a product.', '请允许使用相机来拍照或扫描商品。'],
  allow: ['Allow camera', '允许相机'],
  settings: ['Open settings', '打开设置'],
});

/**
 * `recognised` leaves out 12 at the top and the status line at the bottom, the same area that the
 * points cover. If one changes, the other has to follow.
 */
const styles = StyleSheet.create({
  stage: { flex: 1 },
  middle: { padding: 32, gap: 20, alignItems: 'center', justifyContent: 'center' },
  recognised: { position: 'absolute', top: 12, left: 0, right: 0, bottom: STATUS_HEIGHT },
  message: {
    ...searchFonts.regular,
    fontSize: 16,
    lineHeight: 24,
    textAlign: 'center',
    color: searchColors.iconOnDark,
  },
});
