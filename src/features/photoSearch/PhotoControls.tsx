/*
 * Puts the buttons below the camera picture and swaps them when a photo arrives: first those that
 * get a photo, then those that search with it or drop it. No state is kept here. What is shown
 * comes from the `search` object, and a press calls back into it, so the swap happens on the
 * render after `search.photo` has changed. `mode` decides which buttons make sense in either half,
 * and `isBusy` blocks those that would start a second job during the first.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import type { PhotoSearch } from '@/features/photoSearch/usePhotoSearch';
import { searchColors, searchFonts } from '@/features/search/tokens';
import { Image } from '@/platform/image';
import type { Picture } from '@/ui/assets/picture';
import { searchAssets } from '@/ui/assets/search';
import { ChoiceRow } from '@/ui/ChoiceRow';
import { Action } from '@/ui/commerce/controls';
import { useFixedFooterSpace } from '@/ui/hooks/useBottomBarSpace';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

/** The lower part of the camera page. */
export function PhotoControls({ search, onClose }: { search: PhotoSearch; onClose(): void }) {
  // Added to 12 of own space. With a footer space of 34 the panel ends in 46 of padding. The
  // `panel` style leaves the bottom out, because this value is known only at render time.
  const below = useFixedFooterSpace();
  return (
    <View style={[styles.panel, { paddingBottom: below + 12 }]}>
      {search.photo ? <Review search={search} onClose={onClose} /> : <Capture search={search} />}
    </View>
  );
}

/**
 * In scan mode the one action is to start over. In search mode the photo waits here until the
 * customer asks for products, so nothing is sent by just taking it. Both "Scan again" and "Retake"
 * call `reset`, which has to clear the photo for `Capture` to come back. The link to search by
 * name ignores `isBusy`, so the customer can leave while work is going on.
 */
function Review({ search, onClose }: { search: PhotoSearch; onClose(): void }) {
  const text = useTexts(TEXTS);
  const { mode, isBusy } = search;
  return (
    <>
      <Text role="heading" style={styles.heading}>
        {text.similar}
      </Text>
      <Text style={styles.text}>{text.explanation}</Text>
      <View style={styles.actions}>
        {mode === 'scan' ? (
          <Action label={text.scanAgain} disabled={isBusy} onPress={search.reset} style={styles.action} />
        ) : (
          <>
            <Action
              secondary
              label={text.retake}
              disabled={isBusy}
              onPress={search.reset}
              style={[styles.action, styles.retake]}
            />
            <Action label={text.find} disabled={isBusy} onPress={() => void search.findProducts()} style={styles.action} />
          </>
        )}
      </View>
      <Pressable role="button" aria-label={text.byName} onPress={onClose} style={styles.byName}>
        <Text style={[styles.text, styles.link]}>{text.byName}</Text>
      </Pressable>
    </>
  );
}

/**
 * Scan mode has no shutter, because there the photo is taken without a press. After a notice the
 * scan waits, and "Scan again" calls `reset` to go on. The mode tabs are disabled while `isBusy`,
 * so the mode can't change under a photo that is being taken or read.
 */
function Capture({ search }: { search: PhotoSearch }) {
  const text = useTexts(TEXTS);
  // `hasAgreed` is undefined until the stored answer is known. Here that counts as a no, so the
  // library button stays disabled until the customer is known to have agreed.
  const { mode, preview, isBusy, notice, hasAgreed = false } = search;
  // Covers the shutter and the camera switch, which need a running preview. The library button has
  // its own condition, since choosing a stored photo works without a camera. The shutter is pale
  // when the preview isn't ready and nothing is going on. While busy it is disabled too, but keeps
  // full strength, because the spinner in its place has to be seen.
  const canCapture = preview.ready && !isBusy;
  return (
    <>
      <Text style={styles.text}>{mode === 'scan' ? text.scanTip : text.photoTip}</Text>
      {mode === 'scan' && notice && <Action label={text.scanAgain} onPress={search.reset} />}
      <View style={styles.row}>
        <Tool icon={searchAssets.library} label={text.library} disabled={!hasAgreed || isBusy} onPress={search.pickPhoto} />
        {mode === 'search' && (
          <Pressable
            role="button"
            aria-label={text.take}
            disabled={!canCapture}
            onPress={search.takePhoto}
            style={!canCapture && !isBusy && styles.unavailable}
          >
            {isBusy ? (
              <ActivityIndicator size="large" color={searchColors.iconOnDark} style={styles.shutter} />
            ) : (
              <Image source={searchAssets.shutter} style={styles.shutter} />
            )}
          </Pressable>
        )}
        <Tool icon={searchAssets.switchCamera} label={text.turn} disabled={!canCapture} onPress={preview.switchCamera} />
      </View>
      <ChoiceRow
        role="tab"
        wraps
        options={text.modes}
        chosen={mode}
        disabled={isBusy}
        onChoose={search.chooseMode}
        look={tabs}
        mark={<View style={styles.mark} />}
      />
    </>
  );
}

/**
 * `disabled` is required, so a new button has to say when it can't be used.
 */
type ToolProps = { icon: Picture; label: string; disabled: boolean; onPress(): void };

/**
 * The label is both the accessible name and the caption. The caption may grow with the phone's
 * text size by a factor of 1.3 at most, from 12 to 15.6, as the button is just 96 wide.
 */
const Tool = ({ icon, label, disabled, onPress }: ToolProps) => (
  <Pressable
    role="button"
    aria-label={label}
    disabled={disabled}
    onPress={onPress}
    style={[styles.tool, disabled && styles.unavailable]}
  >
    <Image source={icon} tintColor={searchColors.iconOnDark} style={styles.icon} />
    <Text maxFontSizeMultiplier={1.3} style={styles.caption}>
      {label}
    </Text>
  </Pressable>
);

/**
 * English comes first, then Chinese. The keys inside `modes` are the values of `search.mode`: they
 * reach `chooseMode` through the tabs, so renaming one here would break the choice.
 */
const TEXTS = texts({
  similar: ['Find similar products', '查找相似商品'],
  explanation: ['Identify the product’s appearance, then search for matching products.', '识别商品外观特征，查找相关商品。'],
  scanAgain: ['Scan again', '重新扫描'],
  retake: ['Retake', '重新拍摄'],
  find: ['Find products', '识别商品'],
  byName: ['Search by name', '按名称搜索'],
  photoTip: ['For more accurate results,\ncapture the front of the product.', '为了获得更准确的结果，\n请拍摄商品正面。'],
  scanTip: [
    'Hold your phone over a product.\nIt will be recognized automatically.',
    '将手机对准商品并稍作停留，\n即可自动识别。',
  ],
  library: ['Upload from Library', '从相册选择'],
  take: ['Take photo', '拍照'],
  turn: ['Switch camera', '切换摄像头'],
  modes: [
    { search: 'Search', scan: 'Scan product' },
    { search: '搜索', scan: '扫描商品' },
  ],
});

/**
 * Has to stand above the two style sheets, which read these colours as soon as the module loads.
 */
const { iconOnDark, accent } = searchColors;

/**
 * `action` has `flex: 1`, so a single button fills the row and two share it equally. The panel's
 * colour lets some of the camera picture through. `mark` is positioned absolutely, so that it
 * takes no room from the tab's text.
 */
const styles = StyleSheet.create({
  panel: { paddingTop: 16, paddingHorizontal: 16, gap: 12, backgroundColor: 'rgba(18,18,18,0.72)' },
  heading: { ...searchFonts.semibold, fontSize: 18, lineHeight: 24, textAlign: 'center', color: iconOnDark },
  text: { ...searchFonts.regular, fontSize: 14, lineHeight: 20, textAlign: 'center', color: iconOnDark },
  actions: { paddingTop: 4, gap: 12, flexDirection: 'row' },
  action: { flex: 1 },
  retake: { backgroundColor: 'rgba(255,255,255,0.2)' },
  byName: { minHeight: 44, justifyContent: 'center' },
  link: { textDecorationLine: 'underline' },
  row: { flexDirection: 'row', justifyContent: 'space-around' },
  tool: { width: 96, minHeight: 64, paddingTop: 4, gap: 6, alignItems: 'center' },
  icon: { width: 24, height: 24 },
  caption: { ...searchFonts.regular, fontSize: 12, lineHeight: 16, textAlign: 'center', color: iconOnDark },
  shutter: { width: 64, height: 64 },
  unavailable: { opacity: 0.4 },
  mark: { position: 'absolute', bottom: 4, alignSelf: 'center', width: 24, height: 3, borderRadius: 2, backgroundColor: accent },
});

/**
 * The look handed to `ChoiceRow`, which expects these key names. `chosenText` gives just a font
 * and a colour, no size of its own.
 */
const tabs = StyleSheet.create({
  row: { gap: 24, justifyContent: 'center' },
  option: { minHeight: 44, paddingHorizontal: 12, justifyContent: 'center' },
  text: { ...searchFonts.medium, fontSize: 14, lineHeight: 20, color: 'rgba(248,248,248,0.7)' },
  chosenText: { ...searchFonts.semibold, color: iconOnDark },
});
