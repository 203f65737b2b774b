import { router } from 'expo-router';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Product } from '@/core/contracts/catalog';
import { texts } from '@/core/rules/texts';
import { NewsBar } from '@/features/cart/CartMessages';
import { FailureNotice } from '@/features/cart/CartNotices';
import type { CartPage } from '@/features/cart/useCartPage';
import { MerchantProducts } from '@/features/reviews/MerchantProducts';
import { CommerceHeader } from '@/ui/commerce/CommerceHeader';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { ModalSurface } from '@/ui/ModalSurface';

/** Products like one of the cart. */
export function SimilarProducts({ page }: { page: CartPage }) {
  const t = useTexts(TEXTS);
  const { bottom } = useSafeAreaInsets();
  const { similar = [], closeSimilar, addSimilar, failure } = page;
  const open = ({ slug }: Product) => {
    closeSimilar();
    router.navigate({ pathname: '/product/[slug]', params: { slug } });
  };
  return (
    <ModalSurface
      visible={page.similar !== undefined}
      onClose={closeSimilar}
      enter="slide"
      place="full"
      backdrop={commerceColors.surface}
    >
      <View style={ui.page}>
        <CommerceHeader title={t.title} onBack={closeSimilar} />
        {failure && <FailureNotice failure={failure} onRetry={failure.retry} />}
        <ScrollView contentContainerStyle={{ paddingBottom: bottom + 16 }}>
          {similar.length > 0 ? (
            <MerchantProducts products={similar} onOpen={open} onAdd={addSimilar} />
          ) : (
            <View style={styles.empty}>
              <Text role="heading" style={ui.heading}>
                {t.nothing}
              </Text>
            </View>
          )}
        </ScrollView>
        <NewsBar page={page} />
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
