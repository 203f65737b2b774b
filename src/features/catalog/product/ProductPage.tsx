/*
 * Joins the parts of a product's page and owns the state they share: the index of the gallery, the
 * open viewer, the message bar and the purchase. The product flows down as props, and presses come
 * back as callbacks that scroll to a section, open another page or start a purchase. A refreshed
 * product travels the other way: it goes to the owner through onNewer and returns as newest.
 */
import { useRoute } from 'expo-router';
import { useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Product, ProductDetail } from '@/core/contracts/catalog';
import { texts } from '@/core/rules/texts';
import { DeliveryModule } from '@/features/catalog/product/DeliveryModule';
import { ProductDetails } from '@/features/catalog/product/ProductDetails';
import { ProductDock } from '@/features/catalog/product/ProductDock';
import { ProductFacts } from '@/features/catalog/product/ProductFacts';
import { galleryOf, ProductGallery } from '@/features/catalog/product/ProductGallery';
import { ProductHeader } from '@/features/catalog/product/ProductHeader';
import type { ProductTools } from '@/features/catalog/product/ProductScreen';
import { section } from '@/features/catalog/product/section';
import { StoreShelf } from '@/features/catalog/product/StoreShelf';

import { useRecordedView } from '@/features/catalog/product/useRecordedView';
import { useSections } from '@/features/catalog/product/useSections';
import { inLanguage } from '@/features/products/productTitle';
import { toggleSaved } from '@/features/products/toggleSaved';
import { productUrl } from '@/features/products/productUrl';
import { PurchaseSheetLoader } from '@/features/purchase/PurchaseSheetLoader';
import { useProductPurchase } from '@/features/purchase/useProductPurchase';
import { PdpReviews } from '@/features/reviews/PdpReviews';
import { shareText } from '@/platform/share';
import { ui } from '@/ui/commerce/styles';
import { useMessageBar } from '@/ui/commerce/useMessageBar';
import { useLoad } from '@/ui/hooks/useLoad';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { MediaViewer } from '@/ui/media/MediaViewer';
import { openPage, pathOf } from '@/ui/navigation/openPage';

/**
 * onNewer takes a fresher copy of the same product, so the id has to be checked before it is
 * called.
 */
type Props = ProductTools & { newest: ProductDetail; onNewer(product: ProductDetail): void };

/**
 * With isGallery, the viewer shows the product's own pictures: it moves the page's index along and
 * has the dock as its footer. Pictures from the description and the reviews get neither.
 */
type Viewer = { images: string[]; index: number; isGallery?: boolean };

/** The page of a product that is loaded. */
export function ProductPage({ newest, onNewer, catalog, commerce, activity, contentRepository, ...stores }: Props) {
  const { cartStore, wishlistStore, sessionStore } = stores;
  const text = useTexts(TEXTS);
  const { top, bottom } = useSafeAreaInsets();
  const { height } = useWindowDimensions();
  const sections = useSections();
  const purchase = useProductPurchase(catalog);
  const route = useRoute();

  const language = useLanguage();
  // product is the copy for display in the current language, while newest stays as it was
  // received.
  const product = inLanguage(newest, language);
  const { id } = product;
  useRecordedView(id, { activity, sessionStore });

  // The reviews load beside the page and don't hold it up. As long as there is no data,
  // ProductFacts shows a plain link in place of the rating.
  const reviews = useLoad(['product reviews', id], () => commerce.reviews(id));

  const images = galleryOf(product);
  // Kept here and not in the gallery because the viewer changes it too: whoever swipes to the
  // third picture there finds it on the page after closing.
  const [index, setIndex] = useState(0);
  const [viewer, setViewer] = useState<Viewer>();
  // Leaves isGallery out, so that swiping through these pictures doesn't touch the index of the
  // product's own.
  const view = (shown: string[], at: number) => setViewer({ images: shown, index: at });
  const closeViewer = () => setViewer(undefined);

  // The bar has two places: above the dock of the page and above the dock in the viewer. The first
  // is emptied while a viewer is open, so a message never shows twice.
  const { say, bar } = useMessageBar(4500);
  // The catch turns a failure into a message, which is why the header may drop the promise without
  // an unhandled rejection.
  const share = () => shareText(`${product.title} ${productUrl(product.slug)}`).catch(() => say(text.notShared));

  const toggleFavorite = () => {
    const tell = (isFavorite: boolean) => say(isFavorite ? text.added : text.removed);
    // The message follows from the answer of toggleSaved and not from the heart as it was at the
    // press, because the saved ids may still be loading then.
    toggleSaved(id, wishlistStore).then(tell, () => say(text.notSaved));
  };

  // Starts a purchase from the store shelf, usually of another product than the one on this page.
  // If it can't go ahead, giveUp closes the purchase and then says why.
  const quickAdd = (chosen: Product) => {
    const giveUp = () => {
      purchase.close();
      say(text.noOptions);
    };
    void purchase.choose(chosen, giveUp);
  };
  // Takes the place of purchase.refresh in the sheet below. If the refresh fails, the error passes
  // on to the sheet and the page keeps its product.
  const refresh = async () => {
    const fresh = await purchase.refresh();
    // quickAdd uses the same purchase, so the fresh product may be a different one. On the page of
    // '5', a fresh '6' goes back to the sheet only; without the check, it would replace the
    // product of the page.
    if (fresh.id === id) onNewer(fresh);
    return fresh;
  };

  // Without params nothing is added to the route, as spreading undefined gives no keys.
  const openReviews = (params?: { write: '1' }) =>
    openPage({ pathname: '/reviews/[productId]', params: { productId: id, ...params } });
  const openSearch = () => {
    // Closed before leaving, so that the viewer doesn't still cover the page if the customer comes
    // back to it.
    closeViewer();
    openPage('/search');
  };
  // One element for both places, so the dock of the page and that of the viewer act alike. On the
  // page, closeViewer changes nothing because no viewer is open.
  const dock = (
    <ProductDock
      {...stores}
      product={product}
      onStore={() => {
        // The section scrolls on the page beneath, which the viewer would hide.
        closeViewer();
        sections.goTo('store');
      }}
      onFavorite={toggleFavorite}
      onCart={() => {
        closeViewer();
        openPage('/cart');
      }}
      onAdd={() => {
        closeViewer();
        // The purchase gets newest, the product as loaded, and not the copy made for display.
        purchase.show(newest);
      }}
    />
  );

  return (
    <View style={ui.page}>
      {/* Before the page, so that keyboards and screen readers reach "Back" first. */}
      <ProductHeader
        isSolid={sections.isSolid}
        active={sections.active}
        onSection={sections.goTo}
        onSearch={openSearch}
        onShare={() => void share()}
      />
      <ScrollView {...sections.scroller} contentContainerStyle={styles.content}>
        <ProductGallery
          product={product}
          images={images}
          index={index}
          onIndex={setIndex}
          onOpen={() => setViewer({ images, index, isGallery: true })}
        />
        <ProductFacts
          product={product}
          rating={reviews.data?.summary}
          onShop={() => sections.goTo('store')}
          onReviews={() => openReviews()}
        />
        <DeliveryModule delivery={product.delivery} contentRepository={contentRepository} />
        <View onLayout={sections.measure('details')} style={section.block}>
          <ProductDetails product={product} catalog={catalog} onImage={view} />
        </View>
        <View onLayout={sections.measure('reviews')} style={section.band}>
          <PdpReviews
            value={reviews.data}
            failed={reviews.failed}
            onAll={() => openReviews()}
            onWrite={() => openReviews({ write: '1' })}
            onDetail={(review) => openPage({ pathname: '/review/[id]', params: { id: review.id } })}
            onImage={view}
          />
        </View>
        <View onLayout={sections.measure('store')} style={[section.band, { minHeight: height - top - bottom - 156 }]}>
          <StoreShelf
            product={product}
            catalog={catalog}
            onEnter={() => openPage({ pathname: '/store/[productId]', params: { productId: id } })}
            onOpen={({ slug }) => openPage({ pathname: '/product/[slug]', params: { slug } })}
            onAdd={quickAdd}
          />
        </View>
      </ScrollView>
      {dock}
      <View style={[styles.message, { bottom: bottom + 80 }]}>{!viewer && bar}</View>
      {viewer && (
        <MediaViewer
          images={viewer.images}
          index={viewer.index}
          onIndex={(at) => {
            // Keeps the pictures and isGallery and replaces only the index, so the viewer stays
            // the same kind while the customer swipes.
            setViewer({ ...viewer, index: at });
            if (viewer.isGallery) setIndex(at);
          }}
          onClose={closeViewer}
          onSearch={openSearch}
          footer={
            viewer.isGallery && (
              <View>
                <View style={[styles.message, { bottom: '100%' }]}>{bar}</View>
                {dock}
              </View>
            )
          }
        />
      )}
      <PurchaseSheetLoader
        cartStore={cartStore}
        sessionStore={sessionStore}
        repository={commerce}
        contentRepository={contentRepository}
        purchase={{ ...purchase, refresh }}
        // several paths lead to a product, and after signing in, another one would open this page a second time
        loginReturnTo={purchase.product?.id === id ? pathOf(route) : undefined}
        onAdded={() => say(text.inCart)}
      />
    </View>
  );
}

const TEXTS = texts({
  notShared: ['Could not share this product.', '分享失败，请重试。'],
  added: ['Added to favorites', '已加入收藏'],
  removed: ['Removed from favorites', '已取消收藏'],
  notSaved: ['Could not update favorites.', '收藏失败，请重试。'],
  noOptions: ['Could not load product options. Try again.', '无法加载商品规格，请重试。'],
  inCart: ['Added to cart', '已加入购物车'],
});

/**
 * A message lies over other content and takes no touches, so what is beneath can still be pressed.
 * Its distance from the bottom is set where it is used: 80 above the safe area on the page, and
 * 100% in the viewer, which is right above the dock.
 */
const styles = StyleSheet.create({
  // so that the store, the last section, can scroll up to the header
  content: { paddingBottom: 32 },
  message: { position: 'absolute', left: 0, right: 0, pointerEvents: 'none' },
});
