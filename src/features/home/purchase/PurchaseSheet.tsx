/*
 * Shows the purchase of one product as a main sheet with further sheets that take its place: note,
 * terms, reminder and conflict. All of them share the single `purchase` object from `usePurchase`,
 * whose `layer` names the sheet to show, with `null` for the main one. `Body` collects the option,
 * note and photos, and `Footer` shows messages, consent, quantity and the final action. The
 * components here only draw that state and pass on what the customer does; adding, refreshing and
 * signing in happen in the hook.
 */
import { Image } from 'expo-image';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { ProductDetail } from '@/core/contracts/catalog';
import { AttachmentPicker } from '@/features/home/purchase/AttachmentPicker';
import { ConsentStrip, ReminderSheet, TermsSheet } from '@/features/home/purchase/ConsentSheets';
import { NoteSheet } from '@/features/home/purchase/NoteSheet';
import { OptionPicker } from '@/features/home/purchase/OptionPicker';
import type { PurchaseConflictCode } from '@/features/home/purchase/submitPurchase';
import { type Purchase, type PurchaseProps, usePurchase } from '@/features/home/purchase/usePurchase';
import { Action, Notice, Price } from '@/ui/commerce/controls';
import { Quantity } from '@/ui/commerce/Quantity';
import { Sheet } from '@/ui/commerce/Sheet';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { resolveProductImageSource } from '@/ui/productImages';

/**
 * The one way of a product into the cart, and of a line into another one. Nothing is written before its action, which
 * looks first whether the option, its price and its stock are still what the customer sees.
 */
export function PurchaseSheet(props: PurchaseProps) {
  const { visible, product, onClose, zh } = props;
  const purchase = usePurchase(props);
  const { layer, open, busy } = purchase;
  const parts = { purchase, product, zh };
  // Only one sheet can match `layer`, so two are never visible together, and none is once
  // `visible` is false.
  const isOver = (name: typeof layer) => visible && layer === name;
  // Apart from `null`, whatever remains after these three names is a conflict code. A layer of
  // `price_changed` hides the main sheet and opens the conflict sheet, while `note` gives `null`
  // here. A new kind of layer must be excluded here too, or it would be taken for a conflict.
  const conflict = layer !== 'note' && layer !== 'terms' && layer !== 'reminder' ? layer : null;
  // While `busy`, the main sheet ignores requests to close, so it doesn't disappear in the middle
  // of an action.
  return (
    <>
      <Sheet
        visible={isOver(null)}
        onClose={() => !busy && onClose()}
        footer={<Footer {...parts} isEdit={props.initialLine !== undefined} />}
      >
        <Body {...parts} />
      </Sheet>
      <ConflictSheet {...parts} conflict={visible ? conflict : null} />
      <TermsSheet visible={isOver('terms')} purchase={purchase} zh={zh} />
      <ReminderSheet visible={isOver('reminder')} purchase={purchase} zh={zh} />
      <NoteSheet
        visible={isOver('note')}
        note={purchase.note}
        onSave={(note) => {
          // The note is kept in the purchase before the main sheet returns. Closing the note sheet
          // goes back without calling `setNote`, so the earlier note stays.
          purchase.setNote(note);
          open(null);
        }}
        onClose={() => open(null)}
        zh={zh}
      />
    </>
  );
}

type PartProps = { purchase: Purchase; product: ProductDetail; zh: boolean };

/**
 * The picker appears only when there are at least two variants. With none, a notice offers a
 * refresh instead, and with one there is nothing to choose. The controls for option, note and
 * photos are disabled while the purchase is busy.
 */
function Body({ purchase, product, zh }: PartProps) {
  const { consent, variant, note, busy } = purchase;
  const { variants, imageKey } = product;
  const copy = COPY[zh ? 'zh' : 'en'];
  // A chosen variant's own picture comes first. The product's picture is used while nothing is
  // chosen, or when the variant has none.
  const picture = resolveProductImageSource(variant?.imageUrl ?? product.imageUrl, imageKey);
  return (
    <View style={styles.body}>
      <View style={styles.summary}>
        <Image source={picture} contentFit="contain" style={styles.picture} />
        <View style={styles.about}>
          <Text numberOfLines={2} style={ui.body}>
            {product.title}
          </Text>
          <ShownPrice purchase={purchase} product={product} />
        </View>
      </View>

      <View style={styles.block}>
        <Text style={ui.heading}>{copy.delivery}</Text>
        <View style={styles.row}>
          <Text style={[ui.body, styles.grow]}>{copy.shipping}</Text>
          <Text style={ui.muted}>{copy.atCheckout}</Text>
        </View>
      </View>

      {variants.length === 0 && <Notice message={copy.noOptions} onRetry={() => void purchase.refresh()} />}
      {variants.length > 1 && (
        <OptionPicker
          product={product}
          dimensions={purchase.dimensions}
          selection={purchase.selection}
          disabled={busy}
          onChoose={purchase.choose}
        />
      )}
      {variant && <Text style={[ui.body, styles.block]}>{`${copy.selected}: ${variant.value}`}</Text>}

      <Pressable
        role="button"
        aria-label="Edit note to seller"
        disabled={busy}
        onPress={() => purchase.open('note')}
        style={styles.block}
      >
        <Text style={ui.heading}>{copy.note}</Text>
        <Text numberOfLines={2} style={note ? ui.body : ui.muted}>
          {note || copy.notePlaceholder}
        </Text>
      </Pressable>
      <View style={styles.block}>
        <AttachmentPicker value={purchase.photos} zh={zh} disabled={busy} />
      </View>

      {consent.fallback && (
        <Text style={[ui.muted, styles.block]}>
          中文译本暂未发布，当前提供已发布的英文原文。请阅读后自行决定是否同意；同意记录对应这份英文版本。
        </Text>
      )}
      {consent.error !== '' && <Notice message={consent.error} onRetry={() => void consent.load()} />}
      {zh && !consent.agreement && (
        <Text
          role="link"
          onPress={() => {
            // Opens the terms sheet at once, without waiting for the English text to load. The
            // link is only there in Chinese and while no agreement is loaded.
            void consent.load('en-US');
            purchase.open('terms');
          }}
          style={[ui.link, styles.block]}
        >
          查看英文原文
        </Text>
      )}
    </View>
  );
}

/**
 * Price and reference fall back to the product separately, so a variant without a reference price
 * still shows its own price beside the product's reference. `??` keeps a price of 0, which `||`
 * would replace.
 */
function ShownPrice({ purchase: { variant }, product }: Pick<PartProps, 'purchase' | 'product'>) {
  const minor = variant?.priceMinor ?? product.priceMinor;
  const reference = variant?.referencePriceCnyMinor ?? product.referencePriceCnyMinor;
  return <Price compact minor={minor} reference={reference} currency={product.currency} />;
}

function Footer({ purchase, product, zh, isEdit }: PartProps & { isEdit: boolean }) {
  const { consent, variant, message, isStale, isSignedIn, busy } = purchase;
  const copy = COPY[zh ? 'zh' : 'en'];
  // A product without variants doesn't count as an open choice, because `Body` already shows a
  // notice for it. With three variants and none chosen this is true, and the hint appears unless
  // there is a message.
  const isChoiceOpen = !variant && product.variants.length > 0;
  // A message gets a retry only when `isStale`, since refreshing is what the retry does. Without a
  // variant the quantity is locked. A signed-out customer gets the sign-in action in place of the
  // add action, and it doesn't wait for `isReady`.
  return (
    <>
      {message !== '' && <Notice message={message} onRetry={isStale ? () => void purchase.refresh() : undefined} />}
      {message === '' && isChoiceOpen && <Text style={[ui.muted, styles.hint]}>{copy.chooseAll}</Text>}
      <ConsentStrip purchase={purchase} zh={zh} />
      <View style={styles.dock}>
        <Quantity
          value={purchase.quantity}
          maximum={purchase.maximum}
          stockKnown={variant?.stockQuantity !== undefined}
          disabled={busy || !variant}
          onChange={purchase.setQuantity}
          zh={zh}
        />
        {isSignedIn ? (
          <Action
            label={isEdit ? copy.save : copy.add}
            disabled={!purchase.isReady}
            busy={busy || consent.saving}
            onPress={() => void purchase.add()}
            style={styles.action}
          />
        ) : (
          <Action label={copy.signIn} onPress={purchase.signIn} style={styles.action} />
        )}
      </View>
    </>
  );
}

/** Says what changed since the customer chose, and shows the price as it is now. */
function ConflictSheet({ purchase, product, zh, conflict }: PartProps & { conflict: PurchaseConflictCode | null }) {
  // The title is looked up by the conflict code. While there is no conflict the sheet is hidden,
  // and `stock_changed` only supplies a valid key. Closing returns to the main sheet, whereas the
  // button leaves the next step to `purchase.review`.
  const copy = COPY[zh ? 'zh' : 'en'];
  return (
    <Sheet
      visible={conflict !== null}
      height={400}
      title={copy[conflict ?? 'stock_changed']}
      onClose={() => purchase.open(null)}
      footer={<Action label={copy.next} onPress={purchase.review} style={styles.wideAction} />}
    >
      <View style={styles.conflict}>
        <Text style={ui.body}>{purchase.message}</Text>
        <ShownPrice purchase={purchase} product={product} />
        <Text style={ui.muted}>{copy.review}</Text>
      </View>
    </Sheet>
  );
}

/**
 * Both languages need the same keys, because the components read them without knowing which one
 * was picked. `sku_changed`, `price_changed` and `stock_changed` must match the conflict codes
 * exactly, as they are used to find the title.
 */
const COPY = {
  en: {
    delivery: 'From Seller to Velmora Warehouse',
    shipping: 'China Domestic Shipping',
    atCheckout: 'Confirmed at checkout',
    noOptions: 'Product options are unavailable. Refresh this product.',
    selected: 'Selected',
    note: 'Note to Seller',
    notePlaceholder: 'Add a note for the seller (optional).',
    chooseAll: 'Choose all product options before adding to cart.',
    add: 'Add to Cart',
    save: 'Save changes',
    signIn: 'Sign in to add',
    sku_changed: 'Options updated',
    price_changed: 'Price updated',
    stock_changed: 'Stock updated',
    review: 'Review the latest information. Continuing does not add the item to your cart.',
    next: 'Next',
  },
  zh: {
    delivery: '从卖家送往 Velmora 仓库',
    shipping: '中国境内运费',
    atCheckout: '结算时确认',
    noOptions: '暂时没有可购买规格，请刷新商品。',
    selected: '已选',
    note: '卖家备注',
    notePlaceholder: '添加卖家备注（可选）',
    chooseAll: '请选择完整的商品规格后加入购物车。',
    add: '加入购物车',
    save: '保存修改',
    signIn: '登录后加购',
    sku_changed: '规格已更新',
    price_changed: '价格已更新',
    stock_changed: '库存已更新',
    review: '请确认最新信息；继续不会自动加入购物车。',
    next: '继续',
  },
};

/**
 * `action` takes half of the dock so that the quantity fits beside it. `wideAction` stands alone
 * in its footer and needs its own margins, because no dock surrounds it.
 */
const styles = StyleSheet.create({
  body: { gap: 16 },
  summary: { paddingHorizontal: 16, flexDirection: 'row', gap: 12 },
  picture: { width: 80, height: 80, borderRadius: 8, backgroundColor: commerceColors.field },
  about: { flex: 1, gap: 4 },
  block: { paddingHorizontal: 16, gap: 4 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  grow: { flex: 1 },
  hint: { paddingHorizontal: 16, paddingVertical: 8 },
  dock: {
    paddingHorizontal: 16,
    paddingTop: 12,
    flexDirection: 'row',
    alignItems: 'flex-start',
    justifyContent: 'space-between',
  },
  action: { width: '50%' },
  wideAction: { marginHorizontal: 16, marginTop: 12 },
  conflict: { paddingHorizontal: 16, gap: 12 },
});
