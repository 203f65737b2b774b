/*
 * Takes an order for a product by its marketplace link and shows the order once it exists. The
 * state lives in the store of one page object: the fields are a flat view of its form, and edits
 * and the submit go back to it through `useForm`. While there is no order, one price from
 * `purchaseOffer` feeds both the summary and the footer. As soon as the store has an `order`, the
 * panel takes the place of the form, the agreement and the footer. After a request without an
 * answer, `mayExist` puts a link to the order list into the footer.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ScrollView, type ScrollViewInstance, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import { mobileRepositories } from '@/backend/app/repositories';
import { mobileSessionStore } from '@/backend/app/session';
import type { PurchasingRepository } from '@/core/contracts/purchasing';
import { mobileStorage } from '@/core/state/privacy';
import { BuyForMeLink } from '@/features/procurement/BuyForMeLink';
import { PurchaseOrderPanel } from '@/features/procurement/request/PurchaseOrderPanel';
import {
  asFields,
  asForm,
  checkPurchase,
  PURCHASE_FIELDS,
  type PurchaseForm,
  purchaseOffer,
} from '@/features/procurement/request/purchaseForm';
import { createPurchasePage } from '@/features/procurement/request/purchasePage';
import { OrderSummary, yuan } from '@/features/procurement/request/OrderSummary';
import { ProductForm } from '@/features/procurement/request/ProductForm';
import { Notice, StepNumber, Unfinished } from '@/ui/brand/formParts';
import { textStyles } from '@/ui/brand/textStyles';
import { readClipboard } from '@/platform/clipboard';
import { VelmoraButton, VelmoraFormError } from '@/ui/brand/controls';
import { velmoraColors as colors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { VelmoraSubHeader } from '@/ui/brand/VelmoraSubHeader';
import { Choice } from '@/ui/Choice';
import { Column } from '@/ui/Column';
import { useAutosave } from '@/ui/hooks/useAutosave';
import { useFixedFooterSpace } from '@/ui/hooks/useBottomBarSpace';
import { useForm } from '@/ui/hooks/useForm';
import { useKeyboardSpace } from '@/ui/hooks/useKeyboardHeight';
import { useOnFocus } from '@/ui/hooks/useOnFocus';
import { useParams } from '@/ui/hooks/useParams';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';
import { ask } from '@/ui/QuestionDialog';

/**
 * The app can show the screen without props, because each has a default. Passing others replaces
 * the clipboard, the backend or the storage for this screen.
 */
type Props = {
  /**
   * May reject: `ProductForm` then goes on as if the clipboard were empty.
   */
  readClipboard?(): Promise<string>;
  /**
   * The page object gets the whole repository, `PurchaseOrderPanel` needs only `get`,
   * `applyAction` and, where there is one, `getLatestQuote`. As that one may be absent, code that
   * uses it has to check first.
   */
  repository?: Pick<PurchasingRepository, 'create' | 'applyAction' | 'get' | 'list'> &
    Partial<Pick<PurchasingRepository, 'getLatestQuote'>>;
  storage?: typeof mobileStorage;
};

/** Orders a product by its link on a Chinese marketplace: we buy it for the customer. */
export function BuyForMeScreen({
  readClipboard: readText = readClipboard,
  repository = mobileRepositories.purchasing,
  storage = mobileStorage,
}: Props) {
  const { top } = useSafeAreaInsets();
  const footerSpace = useFixedFooterSpace();
  // Used twice: as the margin that ends the page above the keyboard, and as the sign to take the
  // footer away. With 300, the page is 300 shorter and has no footer; with 0, the footer is back.
  const keyboardSpace = useKeyboardSpace();
  // Follows the window, so turning the device can switch between one column and two while the
  // customer types. The form keeps its values, because they are in the store and not in the
  // layout.
  const isWide = useWindowDimensions().width >= 600;
  // The initializer runs once per mount, so the draft and the order belong to one page object for
  // as long as the screen is there. A customer, storage or repository that changes later doesn't
  // reach it.
  const [page] = useState(() =>
    createPurchasePage({ customerId: mobileSessionStore.getState().customerId ?? '', storage, repository }),
  );
  const { link } = useParams('link');
  // `page` stays the same, so this runs on mount and again when the screen gets another link.
  // React calls `page.close` before the next `open` and on unmount. It is handed over without its
  // object, so it must not depend on `this`. React's strict mode also opens, closes and opens
  // again in development, which the page has to bear.
  useEffect(() => {
    void page.open({ link, wantsOld });
    return page.close;
  }, [page, link]);
  // The screen can stay mounted below the order list or the order's details, where the order may
  // change. Coming back doesn't mount it again, so the effect above wouldn't notice.
  useOnFocus(() => void page.refresh());
  // Without a selector, every change in the store renders the screen again, each typed letter
  // included. That keeps the total in the footer in step with the fields.
  const { form, order, busy, isSaved, isOld, error, mayExist } = useStore(page.store);
  // The flag is true during a request and once there is an order. The draft of a finished order
  // gets removed, and writing the form after that would bring it back as an unfinished one.
  useAutosave(form, page.keep, busy || order !== undefined);
  // The fields are controlled: `values` comes from the store, and a change shows only after
  // `page.edit` has put it there. `PURCHASE_FIELDS` has the text fields alone, as the quantity has
  // a stepper and can't be typed wrong here.
  const fields = useForm({
    values: asFields(form),
    onChange: page.edit,
    order: PURCHASE_FIELDS,
    // The check needs the nested form, because its price limit goes through `purchaseOffer`, which
    // reads `specs`. Its problems can return as they are: the link, the title and the two amounts
    // have the same names in both shapes.
    check: (values) => checkPurchase(asForm(values)),
    submit: page.submit,
  });
  // Neither in the store nor in the draft, so a resumed draft needs a new agreement after each
  // mount. Until then, the submit button is disabled.
  const [hasAgreed, setAgreed] = useState(false);
  const scroll = useRef<ScrollViewInstance>(null);
  /** Where the form begins on the page, and the summary in the form. */
  const [workTop, setWorkTop] = useState(0);
  // Measured from the form's container, not from the page, so scrolling to the summary needs both
  // numbers. With the form at 420 and the summary at 900 in it, "Fee details" goes to 420 + 900 -
  // 16 = 1304. In two columns the summary begins at 0, which gives 404.
  const [summaryTop, setSummaryTop] = useState(0);
  // Calculated from the form on each render, in fen. An amount that is empty or can't be read
  // counts as 0, so there is a total from the start. 2 pieces at 12.50 and 8 for shipping give
  // 2500 + 800 = 3300, plus the fee on 2500.
  const { price } = purchaseOffer(form);
  // An effect event reads the latest `workTop` without making it a dependency. The panel follows
  // the same two elements as the form did, so the last measured top of the form is also where the
  // panel begins.
  const showOrder = useEffectEvent(() => scroll.current?.scrollTo({ y: workTop - 16, animated: false }));
  const hasOrder = order !== undefined;
  // Depends on whether there is an order, not on the object: a refresh that brings a new object
  // for the same order must not move the page under the customer.
  useEffect(() => {
    // it takes the place of the form, whose end is in sight
    if (hasOrder) showOrder();
  }, [hasOrder]);

  return (
    <View style={[styles.page, { paddingTop: top, marginBottom: keyboardSpace }]}>
      <View style={styles.header}>
        <VelmoraSubHeader />
      </View>
      <ScrollView ref={scroll} keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
        <Intro />
        <BuyForMeLink to="orders" />
        {order ? (
          <PurchaseOrderPanel order={order} repository={repository} />
        ) : (
          <>
            <View
              onLayout={({ nativeEvent }) => setWorkTop(nativeEvent.layout.y)}
              style={[styles.work, isWide && styles.columns]}
            >
              <ProductForm form={fields} disabled={busy} readClipboard={readText}>
                {isOld && <Unfinished disabled={busy} onStartAgain={page.startAgain} />}
              </ProductForm>
              <View onLayout={({ nativeEvent }) => setSummaryTop(nativeEvent.layout.y)} style={isWide && styles.column}>
                <OrderSummary price={price} />
              </View>
            </View>
            <Notice danger icon="block" title="Prohibited items">
              Dangerous goods, weapons, drugs, and counterfeit items are not allowed.
            </Notice>
            <Notice icon="info-outline" title="Important notice">
              Velmora purchases on your behalf. Seller confirmation, warehouse inspection and international shipping follow the
              published service policies.
            </Notice>
            <Choice
              role="checkbox"
              label="I have read and agree to the Marketplace Purchase Terms and Prohibited Items."
              chosen={hasAgreed}
              onPress={() => setAgreed(!hasAgreed)}
              style={styles.agreement}
            >
              <MaterialIcon name={hasAgreed ? 'check-box' : 'check-box-outline-blank'} size={22} color={colors.ink} />
              <Text style={[textStyles.body, styles.grow]}>
                {'I have read and agree to the '}
                <Text style={styles.document}>Marketplace Purchase Terms</Text>
                {' and '}
                <Text style={styles.document}>Prohibited Items</Text>.
              </Text>
            </Choice>
          </>
        )}
      </ScrollView>
      {/* on small phones, the keyboard, the field and the footer don't fit together */}
      {!order && keyboardSpace === 0 && (
        <View style={[styles.footer, { paddingBottom: 12 + footerSpace }]}>
          {isSaved && (
            <Text role="status" accessibilityLiveRegion="polite" style={textStyles.muted}>
              Draft saved. Resume anytime from this device.
            </Text>
          )}
          <VelmoraFormError>{error}</VelmoraFormError>
          {mayExist && (
            <View role="alert" aria-live="polite">
              <FooterLink
                label={MAY_EXIST}
                onPress={() => {
                  // Not awaited, so a slow or failing write can't keep the customer from the list.
                  void page.seeOrders();
                  openPage('/purchase-orders');
                }}
              />
            </View>
          )}
          <View style={[styles.row, styles.sum]}>
            <Text style={[textStyles.body, styles.label]}>Estimated total</Text>
            <Text style={styles.total}>{yuan(price.total)}</Text>
          </View>
          <View style={[styles.row, styles.actions]}>
            <FooterLink
              label="Fee details"
              onPress={() => scroll.current?.scrollTo({ y: workTop + summaryTop - 16, animated: true })}
            />
            <FooterLink label="Save draft" disabled={busy} onPress={() => void page.save()} />
            <View style={styles.submit}>
              <VelmoraButton
                accessibilityLabel="Create product order"
                disabled={busy || !hasAgreed}
                onPress={() => void fields.submit()}
              >
                {busy ? 'Submitting…' : 'Submit order'}
              </VelmoraButton>
            </View>
          </View>
        </View>
      )}
    </View>
  );
}

/** Short, because it stays in sight until the customer has looked. */
const MAY_EXIST = 'We got no answer. Your order may exist: check Product orders first';

/**
 * Asks whether to go on with the form of an earlier visit; `page.open` gets it as a callback. The
 * title names the order, or the link if the title is blank. With neither, the answer is `false`
 * without a question, even if there is a price or a note, as the customer couldn't tell which
 * order is meant.
 */
async function wantsOld({ title, productUrl }: PurchaseForm): Promise<boolean> {
  const name = title.trim() || productUrl.trim();
  if (!name) return false;
  // "Yes" has the cancel role although it agrees, so that leaving the dialog goes with keeping
  // what was typed.
  const actions = [
    { label: 'Yes', value: true, role: 'cancel' as const },
    { label: 'New order', value: false },
  ];
  // A dialog that closes without an answer counts as "Yes". Only a press on "New order" gives
  // `false`, since `??` leaves that value alone.
  return (await ask({ title: 'Continue your unfinished order?', message: name, actions })) ?? true;
}

/**
 * Looks like plain text, but is at least 44 high to be easy to hit. Links that don't pass
 * `disabled`, such as "Fee details", also work during a request.
 */
const FooterLink = ({ label, disabled = false, onPress }: { label: string; disabled?: boolean; onPress(): void }) => (
  <Pressable role="button" aria-label={label} disabled={disabled} onPress={onPress} style={styles.link}>
    <Text style={textStyles.strong}>{label}</Text>
  </Pressable>
);

/**
 * The position gives the number on the page, and the title is the React key, so titles must
 * differ. `Intro` has no props: the first step is marked as current whatever the store holds.
 */
const STEPS = [
  ['Product', 'Add item details'],
  ['Quote', 'Confirm price'],
  ['Submit', 'Place order'],
] as const;

const Intro = () => (
  <View style={styles.intro}>
    <Text role="heading" style={styles.title}>
      Pomrel Shop
    </Text>
    <Text style={textStyles.muted}>Shop products from Chinese marketplaces with international delivery.</Text>
    <View style={[styles.row, styles.badge]}>
      <MaterialIcon name="verified-user" size={18} color={colors.success} />
      <Text style={textStyles.strong}>Secure & Reliable</Text>
      <Text style={textStyles.muted}>Your items, our care</Text>
    </View>
    <View style={styles.steps}>
      {STEPS.map(([title, line], index) => (
        <Column key={title} word={80} style={styles.step}>
          <StepNumber of={index + 1} isCurrent={index === 0} />
          <Text style={textStyles.strong}>{title}</Text>
          <Text style={[textStyles.muted, styles.centred]}>{line}</Text>
        </Column>
      ))}
    </View>
  </View>
);

/**
 * In two columns, the summary keeps a width of 280 and `ProductForm` grows into the rest. In the
 * footer, the label of the total takes at least 45% of the row; if the amount no longer fits
 * beside it, it wraps, and its automatic margin keeps it on the right.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.canvas },
  header: { paddingHorizontal: 16 },
  content: { padding: 16, gap: 16 },
  grow: { flex: 1 },
  row: { gap: 10, flexDirection: 'row', alignItems: 'center' },
  centred: { textAlign: 'center' },
  intro: { gap: 8 },
  title: { ...velmoraTypography.heading, color: colors.ink },
  badge: {
    minHeight: 36,
    paddingVertical: 8,
    paddingHorizontal: 12,
    rowGap: 0,
    alignSelf: 'flex-start',
    flexWrap: 'wrap',
    borderRadius: velmoraRadius.hero,
    backgroundColor: colors.successSoft,
  },
  steps: { paddingVertical: 8, rowGap: 8, flexDirection: 'row', flexWrap: 'wrap' },
  step: { gap: 2, alignItems: 'center' },
  work: { gap: 16 },
  columns: { flexDirection: 'row', alignItems: 'flex-start' },
  column: { width: 280 },
  agreement: { minHeight: 44, gap: 10, flexDirection: 'row', alignItems: 'center' },
  document: { fontWeight: '700', textDecorationLine: 'underline' },
  footer: {
    paddingVertical: 12,
    paddingHorizontal: 16,
    gap: 8,
    borderTopWidth: 1,
    borderTopColor: colors.border,
    backgroundColor: colors.surface,
  },
  sum: { rowGap: 0, flexWrap: 'wrap' },
  label: { flex: 1, minWidth: '45%' },
  total: { marginLeft: 'auto', ...velmoraTypography.title, color: colors.price },
  // with large text, the button moves below the links
  actions: { columnGap: 12, rowGap: 4, flexWrap: 'wrap' },
  submit: { minWidth: 130, flexGrow: 1 },
  link: { minHeight: 44, justifyContent: 'center' },
});
