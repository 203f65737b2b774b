/*
 * Slides up a sheet that shows a cart line and copies its link. The `shared` line in the page
 * state is both the content and the switch: setting it opens the sheet, and clearing it closes the
 * sheet.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { CartLine } from '@/core/contracts/cart';
import { toProductImageKey } from '@/core/rules/productCartLine';
import { texts } from '@/core/rules/texts';
import type { CartPage, CartPageState } from '@/features/cart/cartPage';
import { Image } from '@/platform/image';
import { Action } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { ModalSurface } from '@/ui/ModalSurface';
import { resolveProductImageSource } from '@/ui/productImages';

type Props = Pick<CartPageState, 'shared' | 'busy'> & { page: CartPage };

export function ShareSheet({ page, shared, busy }: Props) {
  // The panel is rendered just while there is a line, so it can rely on having one. Copying does
  // not clear `shared` here; that is left to `page.copyLink`.
  return (
    <ModalSurface
      label={useTexts(TEXTS).title}
      visible={shared !== undefined}
      onClose={() => page.show({ shared: undefined })}
      enter="slide"
      place="bottom"
      backdrop={commerceColors.overlay}
      backdropLabel="Dismiss share"
    >
      {shared && <SharePanel line={shared} busy={busy} onCopy={() => void page.copyLink(shared)} />}
    </ModalSurface>
  );
}

function SharePanel({ line, busy, onCopy }: { line: CartLine; busy: boolean; onCopy(): void }) {
  const t = useTexts(TEXTS);
  const { bottom } = useSafeAreaInsets();
  const source = resolveProductImageSource(line.imageUrl, toProductImageKey(line.imageKey));
  // The bottom padding is at least 34 and grows with the safe area: an inset of 0 gives 34, and an
  // inset of 40 gives 40. It takes precedence over the general padding of 16 on that side.
  return (
    <View style={[styles.panel, { paddingBottom: Math.max(bottom, 34) }]}>
      <Text role="heading" style={styles.title}>
        {t.title}
      </Text>
      <View style={styles.product}>
        <Image source={source} style={styles.photo} />
        <Text numberOfLines={3} style={[ui.body, styles.name]}>
          {line.title}
        </Text>
      </View>
      <Action label={t.copy} busy={busy} onPress={onCopy} />
    </View>
  );
}

const TEXTS = texts({
  title: ['Share', '分享'],
  copy: ['Copy link', '复制链接'],
});

/**
 * The panel uses the ink colour as its background, so its texts need the surface colour. `name`
 * comes after `ui.body` in the style list, which lets its colour win.
 */
const styles = StyleSheet.create({
  panel: {
    padding: 16,
    gap: 16,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: commerceColors.ink,
  },
  title: { ...commerceFonts.semibold, fontSize: 20, lineHeight: 28, color: commerceColors.surface },
  product: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  photo: { width: 72, height: 72, borderRadius: 4 },
  name: { flex: 1, color: commerceColors.surface },
});
