/*
 * Shows products similar to a cart line in a full-screen surface over the cart. Whether it is open
 * depends on `state.similar`: undefined means closed, while an empty array opens it with a heading
 * that nothing was found. The failure and the message come from the cart page's own state, so they
 * also appear here. Opening a product closes the surface and navigates, whereas adding one goes
 * through `page.chooseSimilar`, which loads the product and opens its options.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Product } from '@/core/contracts/catalog';
import { texts } from '@/core/rules/texts';
import { CartMessageBar } from '@/features/cart/CartMessages';
import { FailureNotice } from '@/features/cart/CartNotices';
import type { CartPage, CartPageState } from '@/features/cart/cartPage';
import { inLanguage } from '@/features/products/productTitle';
import { MerchantProducts } from '@/features/reviews/MerchantProducts';
import { CommerceHeader } from '@/ui/commerce/CommerceHeader';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { ModalSurface } from '@/ui/ModalSurface';
import { openPage } from '@/ui/navigation/openPage';

export function SimilarProducts({ page, state }: { page: CartPage; state: CartPageState }) {
  const t = useTexts(TEXTS);
  const { bottom } = useSafeAreaInsets();
  const language = useLanguage();
  const { failure, message } = state;
  const close = () => page.show({ similar: undefined });
  // The empty fallback only keeps the mapping working while the surface is closed. Visibility must
  // be read from `state.similar` itself, because this array can't tell "closed" from "nothing
  // found".
  const similar = (state.similar ?? []).map((product) => inLanguage(product, language));
  // The results live in the page's state, which navigation doesn't clear. Without closing first,
  // the surface would stay marked as visible behind the product page.
  const open = ({ slug }: Product) => {
    close();
    openPage({ pathname: '/product/[slug]', params: { slug } });
  };
  return (
    <ModalSurface
      label={t.title}
      visible={state.similar !== undefined}
      onClose={close}
      enter="slide"
      place="full"
      backdrop={commerceColors.surface}
    >
      <View style={ui.page}>
        <CommerceHeader title={t.title} onBack={close} />
        {failure && <FailureNotice failure={failure} onRetry={failure.retry} />}
        <ScrollView contentContainerStyle={{ paddingBottom: bottom + 16 }}>
          {similar.length > 0 ? (
            <MerchantProducts products={similar} onOpen={open} onAdd={(product) => void page.chooseSimilar(product)} />
          ) : (
            <View style={styles.empty}>
              <Text role="heading" style={ui.heading}>
                {t.nothing}
              </Text>
            </View>
          )}
        </ScrollView>
        <CartMessageBar message={message} page={page} />
      </View>
    </ModalSurface>
  );
}

const TEXTS = texts({
  title: ['Search Similar', '找相似'],
  nothing: ['No similar products found', '暂无相似商品'],
});

const styles = StyleSheet.create({
  empty: { minHeight: 360, alignItems: 'center', justifyContent: 'center' },
});
