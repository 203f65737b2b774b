/*
 * Plays one service video in a full-size modal, with a button to load it again. The outer
 * component holds a reload count and gives it to the player as its key, so each press throws the
 * old player away and mounts a new one. The player keeps the status reported by `Video` and shows
 * a spinner or an error below the frame.
 */
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { texts } from '@/core/rules/texts';
import { Video, type VideoStatus } from '@/platform/video';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { ModalSurface } from '@/ui/ModalSurface';
import { Pressable } from '@/ui/Pressable';

/**
 * Selects both the label of the video and the text below it, so a new kind needs an entry in
 * `video` and in `about`, in both languages.
 */
type Kind = 'demonstration' | 'result';

type Props = {
  url: string;
  title: string;
  /** An example of the service, or its result for the customer's item. */
  kind?: Kind;
  /**
   * Called by the close button and by the modal itself. The modal is `visible` for as long as this
   * component is mounted, so the parent must stop rendering it here.
   */
  onClose: () => void;
};

export function ServiceVideoPreview({ url, title, kind = 'demonstration', onClose }: Props) {
  const text = useTexts(TEXTS);
  // The page fills the whole modal, so it adds the insets itself to keep its content clear of the
  // system bars at the top and bottom.
  const { top, bottom } = useSafeAreaInsets();
  // Serves only as the key of `Player`. Going from 0 to 1 makes React unmount the player and start
  // a new one with the same `url`.
  const [reloads, setReloads] = useState(0);
  return (
    <ModalSurface visible label={title} onClose={onClose} enter="fade" place="full" backdrop={commerceColors.surface}>
      <View style={[styles.page, { paddingTop: top, paddingBottom: bottom }]}>
        <View style={styles.header}>
          <Text role="heading" style={styles.title}>
            {title}
          </Text>
          <Pressable role="button" aria-label={text.closeVideo} onPress={onClose} style={styles.button}>
            <Text style={ui.body}>{text.close}</Text>
          </Pressable>
        </View>
        <View style={styles.content}>
          <Player key={reloads} url={url} kind={kind} />
          <Text style={ui.body}>{text.about[kind]}</Text>
          <Pressable role="button" onPress={() => setReloads(reloads + 1)} style={styles.button}>
            <Text style={ui.body}>{text.reload}</Text>
          </Pressable>
        </View>
      </View>
    </ModalSurface>
  );
}

function Player({ url, kind }: { url: string; kind: Kind }) {
  const text = useTexts(TEXTS);
  // The status lives here and not in the parent, so a reload resets it to "loading". Kept in the
  // parent, an old error would stay on screen until the new video reported something. With any
  // status other than "loading" or "error", only the video shows.
  const [status, setStatus] = useState<VideoStatus>('loading');
  return (
    <View style={styles.player}>
      <Video url={url} label={text.video[kind]} onStatus={setStatus} style={styles.frame} />
      {status === 'loading' && <ActivityIndicator accessibilityLabel={text.loading} color={commerceColors.ink} />}
      {status === 'error' && (
        <Text role="alert" accessibilityLiveRegion="polite" style={ui.body}>
          {text.failed}
        </Text>
      )}
    </View>
  );
}

const TEXTS = texts({
  close: ['Close', '关闭'],
  closeVideo: ['Close video', '关闭视频'],
  reload: ['Reload video', '重新加载视频'],
  loading: ['Loading video', '视频加载中'],
  failed: ['The video could not be loaded. Please try again.', '视频加载失败，请重试。'],
  video: [
    { demonstration: 'Service demonstration video', result: 'Service result video' },
    { demonstration: '服务演示视频', result: '服务结果视频' },
  ],
  about: [
    {
      demonstration: "Illustrative demonstration. Review your item's actual QC record for delivered results.",
      result: 'Warehouse service result for this item.',
    },
    { demonstration: '操作示例，仅供参考。实际结果以商品质检记录为准。', result: '该商品的仓库服务结果。' },
  ],
});

/**
 * The frame takes its height from its width, so the space is reserved before the video has loaded:
 * 360 wide gives 270 high.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: commerceColors.surface },
  header: {
    padding: 16,
    gap: 12,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1,
    borderColor: commerceColors.border,
  },
  title: { flex: 1, ...commerceFonts.semibold, fontSize: 18, lineHeight: 26, color: commerceColors.ink },
  content: { flex: 1, padding: 16, gap: 20, justifyContent: 'center' },
  player: { gap: 12 },
  frame: { width: '100%', aspectRatio: 4 / 3, backgroundColor: commerceColors.ink },
  button: {
    minHeight: 44,
    paddingHorizontal: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    backgroundColor: commerceColors.divider,
  },
});
