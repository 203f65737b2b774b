/*
 * Joins the parts of photo search into one page, with `usePhotoSearch` holding the state they
 * share. The camera page is shown until there is both a photo and a query for it; then the results
 * sheet takes its place, and `reset` leads back. The parts below get the whole `search` object and
 * call its functions, so changes go through one place. The consent dialog is rendered beside
 * either view. Opening products, adding them and leaving are left to the caller.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Product } from '@/core/contracts/catalog';
import { texts } from '@/core/rules/texts';
import { PhotoConsentDialog } from '@/features/photoSearch/PhotoConsentDialog';
import { PhotoControls } from '@/features/photoSearch/PhotoControls';
import { PhotoResultsSheet } from '@/features/photoSearch/PhotoResultsSheet';
import type { PhotoNotice } from '@/features/photoSearch/photoSearch';
import { PhotoStage } from '@/features/photoSearch/PhotoStage';
import { type PhotoSearch, type Recognize, usePhotoSearch } from '@/features/photoSearch/usePhotoSearch';
import type { SearchCatalog } from '@/features/search/searchPage';
import { searchColors, searchFonts } from '@/features/search/tokens';
import { Camera } from '@/platform/camera';
import { FittedText } from '@/platform/fittedText';
import { Image } from '@/platform/image';
import { searchAssets } from '@/ui/assets/search';
import { oneLineTitle } from '@/ui/brand/tokens';
import { Notice } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { useTexts } from '@/ui/hooks/useTexts';
import { LightStatusBar } from '@/ui/LightStatusBar';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

type Props = {
  catalog: SearchCatalog;
  /**
   * Reaches the hook as well as the back button, the link to search by name and the consent
   * dialog.
   */
  onClose(): void;
  onOpen(product: Product): void;
  onAdd(product: Product): void;
  onPrivacy(): void;
  /**
   * Handed on to the hook as it is, also when it is missing. The tests use it to answer in place
   * of the real recognition.
   */
  recognize?: Recognize;
};

/** Finds products that look like the one on a photo. */
export function PhotoSearchScreen({ catalog, onClose, onOpen, onAdd, onPrivacy, recognize }: Props) {
  const search = usePhotoSearch({ onClose, recognize });
  // `query` is compared with undefined, because its presence, not its content, tells that the
  // recognition has answered. A photo alone keeps the camera page open, where the customer can
  // still retake it.
  const { photo, query } = search;
  return (
    <>
      {search.preview.active && <LightStatusBar />}
      {photo && query !== undefined ? (
        <PhotoResultsSheet
          uri={photo.uri}
          query={query}
          catalog={catalog}
          onRetake={search.reset}
          onOpen={onOpen}
          onAdd={onAdd}
        />
      ) : (
        <CameraPage search={search} onClose={onClose} />
      )}
      <PhotoConsentDialog search={search} onClose={onClose} onPrivacy={onPrivacy} />
    </>
  );
}

/**
 * Lays the page out in layers. The camera fills the area below the header and comes first, so the
 * stage, a notice and the controls are drawn over it. It is on the page only while
 * `preview.mounted`, and its reports go straight back to `preview`. A notice waits until the
 * customer has agreed, and only the one about signing in gets a button.
 */
function CameraPage({ search, onClose }: { search: PhotoSearch; onClose(): void }) {
  // Looked up by the notice's name further down, so `notice` is a key and not a sentence.
  const text = useTexts(NOTICES);
  const { signIn: signInLabel } = useTexts(TEXTS);
  const { top } = useSafeAreaInsets();
  const { preview, mode, busyWith, notice } = search;
  // The notice is cleared first, or it would still ask to sign in after the customer has done so.
  // `next` names the page to go to after the login.
  const signIn = () => {
    search.show({ notice: undefined });
    // the photo is still here when the customer comes back
    openPage({ pathname: '/login', params: { next: '/search?mode=photo' } });
  };
  // A scan has no button that could show progress, so taking the photo already counts as
  // recognising: with mode `scan` and `busyWith` at `camera` this is true before there is a photo.
  // In search mode the same moment stays false, and the shutter shows a spinner. The one value
  // goes to the stage and also hides the controls, so the animation and the buttons don't appear
  // together.
  const isRecognising = search.isRecognising || (mode === 'scan' && busyWith === 'camera');
  return (
    <View testID="photo-search-screen" style={[styles.page, { paddingTop: top }]}>
      <Header search={search} onClose={onClose} />
      <View style={styles.page}>
        {preview.mounted && (
          <Camera
            ref={search.camera}
            facing={preview.facing}
            torch={preview.torch}
            onReady={preview.onReady}
            onFailure={preview.onError}
            style={StyleSheet.absoluteFill}
          />
        )}
        <PhotoStage search={search} isRecognising={isRecognising} />
        {notice && search.hasAgreed && (
          <Notice message={text[notice]} onRetry={notice === 'signIn' ? signIn : undefined} retryLabel={signInLabel} />
        )}
        {!isRecognising && <PhotoControls search={search} onClose={onClose} />}
      </View>
    </View>
  );
}

/**
 * The back button has no condition, so the customer can leave while a photo is being read. The
 * title comes from `text[mode]`, so the modes need entries of the same name in `TEXTS`.
 */
function Header({ search, onClose }: { search: PhotoSearch; onClose(): void }) {
  const text = useTexts(TEXTS);
  const { preview, mode, isBusy } = search;
  // The flash button works just with the back camera, once it is running. After a switch to the
  // front camera it turns pale and can't be pressed. While busy it is blocked as well, so the
  // light doesn't change during a shot.
  const hasFlash = preview.ready && preview.facing === 'back' && !isBusy;
  return (
    <View style={styles.header}>
      <Pressable role="button" aria-label={text.back} onPress={onClose} style={ui.iconButton}>
        <Image source={searchAssets.darkBack} tintColor={searchColors.iconOnDark} style={styles.icon} />
      </Pressable>
      <FittedText role="heading" {...oneLineTitle} style={styles.title}>
        {text[mode]}
      </FittedText>
      <Pressable
        role="button"
        aria-label={text.flash}
        aria-selected={preview.torch}
        disabled={!hasFlash}
        onPress={preview.toggleTorch}
        style={[ui.iconButton, !hasFlash && styles.unavailable]}
      >
        <Image
          source={searchAssets.flash}
          tintColor={preview.torch ? searchColors.accent : searchColors.iconOnDark}
          style={styles.icon}
        />
      </Pressable>
    </View>
  );
}

/**
 * `search` and `scan` are titles looked up by mode, the others are labels.
 */
const TEXTS = texts({
  back: ['Back to search', '返回搜索'],
  search: ['Photo Search', '拍照搜索'],
  scan: ['Scan Product', '扫描商品'],
  flash: ['Toggle flash', '切换闪光灯'],
  signIn: ['Sign in', '登录'],
});

/**
 * The `Record` type asks for a text for each `PhotoNotice`, so a new notice without one fails the
 * type check instead of showing an empty message.
 */
const NOTICES = texts<Record<PhotoNotice, string>>({
  paused: ['Recognition paused.', '已暂停识别。'],
  photoFailed: [
    'This photo couldn’t be opened. Choose a JPG or PNG under 5 MB and try again.',
    '无法打开照片，请选择小于 5 MB 的 JPG 或 PNG 图片后重试。',
  ],
  screenshotFailed: [
    'The screenshot could not be opened. Please choose it again.',
    'The screenshot could not be opened. Please choose it again.',
  ],
  notAsked: ['Camera access couldn’t be requested. Try again.', '无法请求相机权限，请重试。'],
  noSettings: ['Open device settings to allow camera access.', '请在设备设置中允许相机访问。'],
  unavailable: [
    'Product recognition is currently unavailable. Please search by name for now.',
    '商品外观识别服务暂不可用，请先按商品名称搜索。',
  ],
  signIn: ['Sign in to identify products from photos.', '请先登录，再使用商品图片识别。'],
  noProduct: [
    'No clear product was found. Place one product in the frame and try again.',
    '未识别到清晰商品，请将一件商品放入取景框后重试。',
  ],
  offline: ['Could not connect. Check your connection and try again.', '网络连接失败，请检查网络后重试。'],
  notIdentified: ['The product couldn’t be identified. Please try another photo.', '暂时无法识别该商品，请更换照片重试。'],
});

/**
 * `page` is used for the whole screen and again for the area below the header, where its dark
 * colour shows until the camera gives a picture. The title takes the space between the two icon
 * buttons, which keeps it in the middle.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: searchColors.dark },
  header: { height: 54, paddingHorizontal: 4, flexDirection: 'row', alignItems: 'center' },
  icon: { width: 24, height: 24 },
  title: {
    flex: 1,
    ...searchFonts.semibold,
    fontSize: 18,
    lineHeight: 24,
    textAlign: 'center',
    color: searchColors.iconOnDark,
  },
  unavailable: { opacity: 0.4 },
});
