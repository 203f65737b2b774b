/*
 * Draws the state of `usePurchase` as a group of sheets, of which one shows at a time. `layer`
 * selects it: `null` is the sheet with the options, `terms`, `reminder` and `note` have their own,
 * and the other values are conflict codes that lead to `ConflictSheet`. Pressing the main button
 * in `Footer` runs `purchase.add()`, and when the product has changed, the conflict sheet takes
 * the place of the options. The sheets hold no choices of their own: they read the shared
 * `purchase` object and call its methods.
 */
import { useEffect, useRef } from 'react';
import { type ScrollViewInstance, StyleSheet, Text, View } from 'react-native';
import type { ProductDetail } from '@/core/contracts/catalog';
import { texts } from '@/core/rules/texts';
import { ConsentStrip, ReminderSheet, TermsSheet } from '@/features/purchase/ConsentSheets';
import { RestoredScrollView } from '@/features/purchase/RestoredScrollView';
import { NoteSheet } from '@/features/purchase/NoteSheet';
import { PurchaseContents, PurchasePrice } from '@/features/purchase/PurchaseContents';
import type { PurchaseConflictCode } from '@/features/purchase/submitPurchase';
import { type Purchase, type PurchaseProps, usePurchase } from '@/features/purchase/usePurchase';
import { Action, Notice } from '@/ui/commerce/controls';
import { Quantity } from '@/ui/commerce/Quantity';
import { Sheet } from '@/ui/commerce/Sheet';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';

/**
 * Adds a product to the cart, or changes a line of the cart. Before it does, it checks that the option, its price and
 * its stock are still as the customer sees them.
 */
export function PurchaseSheet(props: PurchaseProps) {
  const { visible, product, onClose, initialLine } = props;
  const purchase = usePurchase(props);
  const { layer, open, busy } = purchase;
  const parts = { purchase, product };
  // `layer` can still have a value while the caller hides the whole purchase, so both have to
  // agree.
  const isOpen = (name: typeof layer) => visible && layer === name;
  const copy = useTexts(TEXTS);
  const close = () => open(null);
  // What remains after the named layers is a conflict code: `price_changed` gives `price_changed`,
  // `note` gives `null`. A new layer that isn't a conflict has to be excluded here too, or it
  // would open the conflict sheet.
  const conflict = visible && layer !== 'note' && layer !== 'terms' && layer !== 'reminder' ? layer : null;

  // The scroll position is kept here, outside the options sheet, so that it survives when the
  // scroll view is mounted again. A ref is enough, as nothing is drawn from it.
  const placeRef = useRef(0);
  const pageRef = useRef<ScrollViewInstance>(null);
  useEffect(() => {
    // Closing the purchase or meeting a conflict sends the customer back to the top. The note,
    // terms and reminder sheets keep the position.
    if (!visible || conflict) placeRef.current = 0;
  }, [visible, conflict]);

  return (
    <>
      <Sheet
        visible={isOpen(null)}
        label={copy.options}
        onClose={() => !busy && onClose()}
        scroll={false}
        footer={<Footer {...parts} isEdit={initialLine !== undefined} onRefused={() => pageRef.current?.scrollToEnd()} />}
      >
        <RestoredScrollView pageRef={pageRef} placeRef={placeRef}>
          <PurchaseContents {...parts} />
        </RestoredScrollView>
      </Sheet>
      <ConflictSheet {...parts} conflict={conflict} />
      <TermsSheet visible={isOpen('terms')} purchase={purchase} />
      <ReminderSheet visible={isOpen('reminder')} purchase={purchase} />
      <NoteSheet
        visible={isOpen('note')}
        note={purchase.note}
        onSave={(note) => {
          // The note changes only on saving. Closing the note sheet in another way leaves the old
          // one.
          purchase.setNote(note);
          close();
        }}
        onClose={close}
      />
    </>
  );
}

type PartProps = { purchase: Purchase; product: ProductDetail };

/**
 * `onRefused` goes to the consent strip. The parent answers it by scrolling the options to their
 * end.
 */
type FooterProps = PartProps & { isEdit: boolean; onRefused: () => void };

/**
 * The message and the hint never show together: a message takes the place of the hint. Only a
 * stale product gets a retry, because a refresh wouldn't help with other messages.
 */
function Footer({ purchase, product, isEdit, onRefused }: FooterProps) {
  const { consent, variant, message, isStale, busy } = purchase;
  const copy = useTexts(TEXTS);
  // A product without variants has nothing to choose, so the hint would mislead there. With White
  // and Blue and no choice yet, this is true.
  const mustChoose = !variant && product.variants.length > 0;
  return (
    <View style={styles.footer}>
      {message !== '' && <Notice message={message} onRetry={isStale ? () => void purchase.refresh() : undefined} />}
      {message === '' && mustChoose && <Text style={[ui.muted, styles.hint]}>{copy.chooseAll}</Text>}
      <ConsentStrip purchase={purchase} onRefused={onRefused} />
      <View style={styles.dock}>
        <Quantity
          value={purchase.quantity}
          maximum={purchase.maximum}
          stockKnown={variant?.stockQuantity !== undefined}
          disabled={busy || !variant}
          onChange={purchase.setQuantity}
        />
        {purchase.isSignedIn ? (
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
    </View>
  );
}

/** Shows what has changed since the customer chose, with the new price. */
function ConflictSheet({ purchase, product, conflict }: PartProps & { conflict: PurchaseConflictCode | null }) {
  // The conflict code is also the key of the title. It is `null` while the sheet is hidden, and
  // `stock_changed` then stands in to keep the key valid.
  const copy = useTexts(TEXTS);
  return (
    <Sheet
      visible={conflict !== null}
      height={400}
      scroll={false}
      title={copy[conflict ?? 'stock_changed']}
      onClose={() => purchase.open(null)}
      footer={<Action label={copy.next} onPress={purchase.review} style={styles.next} />}
    >
      <View style={styles.conflict}>
        <Text style={ui.body}>{purchase.message}</Text>
        <PurchasePrice purchase={purchase} product={product} />
        <Text style={ui.muted}>{copy.review}</Text>
      </View>
    </Sheet>
  );
}

/**
 * Each pair has the English text first and the Chinese second. The three `_changed` keys have to
 * stay equal to the conflict codes.
 */
const TEXTS = texts({
  options: ['Choose options', '选择规格'],
  chooseAll: ['Choose all product options before adding to cart.', '请选择完整的商品规格后加入购物车。'],
  add: ['Add to Cart', '加入购物车'],
  save: ['Save changes', '保存修改'],
  signIn: ['Sign in to add', '登录后加购'],
  sku_changed: ['Options updated', '规格已更新'],
  price_changed: ['Price updated', '价格已更新'],
  stock_changed: ['Stock updated', '库存已更新'],
  review: [
    'Review the latest information. Continuing does not add the item to your cart.',
    '请确认最新信息；继续不会自动加入购物车。',
  ],
  next: ['Next', '继续'],
});

const styles = StyleSheet.create({
  footer: { borderTopWidth: 1, borderColor: commerceColors.divider },
  hint: { paddingHorizontal: 16, paddingVertical: 8 },
  dock: {
    paddingHorizontal: 16,
    paddingTop: 12,
    flexDirection: 'row',
    alignItems: 'flex-start',
    justifyContent: 'space-between',
  },
  action: { width: '50%' },
  next: { marginHorizontal: 16, marginTop: 12 },
  conflict: { flex: 1, paddingHorizontal: 16, gap: 12 },
});
