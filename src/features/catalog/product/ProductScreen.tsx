/*
 * Loads a product by the slug in the address and shows its page, or a spinner or an error with a
 * retry as long as there is none. The loaded product is held here, and the page hands a fresher
 * copy back through replace. The language is part of the load and of the page's key, so a change
 * of language loads the product again and starts the page afresh.
 */
import { isNotFound } from '@/core/rules/failure';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { mobileCartStore } from '@/backend/app/cart';
import { mobileProductCommerce } from '@/backend/app/productCommerce';
import { mobileRepositories } from '@/backend/app/repositories';
import { mobileSessionStore } from '@/backend/app/session';
import { texts } from '@/core/rules/texts';
import { mobileWishlistStore } from '@/core/state/commerceStores';
import { useAccountStore } from '@/core/state/useStore';
import { ProductPage } from '@/features/catalog/product/ProductPage';
import { BackButton } from '@/ui/commerce/CommerceHeader';
import { Action } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { useLoad } from '@/ui/hooks/useLoad';
import { useParams } from '@/ui/hooks/useParams';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';

/** The stores and repositories of the page. Tests pass their own. */
const APP = {
  catalog: mobileRepositories.catalog,
  cartStore: mobileCartStore,
  wishlistStore: mobileWishlistStore,
  commerce: mobileProductCommerce,
  sessionStore: mobileSessionStore,
  contentRepository: mobileRepositories.content,
  activity: mobileRepositories.memberActivity,
};

/**
 * ProductPage takes all of these, while ProductScreen accepts any part and fills in the rest.
 */
export type ProductTools = typeof APP;

/** Loads a product and shows its page. */
export function ProductScreen(tools: Partial<ProductTools>) {
  // What is passed in wins over the app's own. A key that is present but undefined would win too.
  const all = { ...APP, ...tools };
  const { slug = '' } = useParams('slug');
  const language = useLanguage();
  // The session's preferences hold the locale, so the load waits until they are restored.
  const isRestored = useAccountStore(all.sessionStore, (state) => state.hasHydrated);
  const load = () => all.catalog.getBySlug(slug);
  const options = { isPublic: true, clearOnReload: true, enabled: isRestored };
  const { data, error, failed, retry, replace } = useLoad(['product', slug, language], load, options);
  // A product that is there is shown whatever failed says. The key mounts a new page for another
  // slug or language, so that the index, an open viewer or a purchase don't carry over.
  if (data) return <ProductPage {...all} key={`${slug} ${language}`} newest={data} onNewer={replace} />;
  return <NoProduct failed={failed} isGone={isNotFound(error)} onRetry={retry} />;
}

/**
 * Loading and failing share one component, so the live region stays mounted and a screen reader
 * can announce the change from one to the other. A missing product gets its own heading but the
 * same retry.
 */
function NoProduct({ failed, isGone, onRetry }: { failed: boolean; isGone: boolean; onRetry(): void }) {
  const text = useTexts(TEXTS);
  const { top } = useSafeAreaInsets();
  return (
    <View style={[ui.page, { paddingTop: top }]}>
      <BackButton />
      <View aria-live="polite" style={styles.center}>
        {failed ? (
          <>
            <Text role="heading" style={ui.heading}>
              {isGone ? text.unavailable : text.notLoaded}
            </Text>
            <Action label={text.retry} accessibilityLabel="Retry loading product" onPress={onRetry} />
          </>
        ) : (
          <ActivityIndicator accessibilityLabel={text.loading} color={commerceColors.ink} />
        )}
      </View>
    </View>
  );
}

const TEXTS = texts({
  loading: ['Loading product', '正在加载商品'],
  unavailable: ['Product unavailable', '商品暂不可用'],
  notLoaded: ['Could not load this product.', '商品加载失败。'],
  retry: ['Retry loading product', '重试'],
});

const styles = StyleSheet.create({
  center: { flex: 1, padding: 16, gap: 16, alignItems: 'center', justifyContent: 'center' },
});
