/*
 * Reviews a shipment that exists as a draft, and draws nothing before that. Prices come from the
 * quote stored with the draft, with a reference quote as fallback for the breakdown, and address,
 * declaration and instructions come from the customer snapshot. Rows with short explanations
 * collect text and open it as an `info` detail, while items, packaging, customs and coupons open
 * sheets of their own. Where the snapshot or the quote is absent, the step shows a text about it
 * instead of failing.
 */
import { Text, View } from 'react-native';
import type { Consolidation, ShipmentQuote } from '@/core/contracts/shipping';
import { texts } from '@/core/rules/texts';
import { purchaseOf, referenceQuote } from '@/features/shipment/checkout/charges';
import type { StepProps } from '@/features/shipment/checkout/CheckoutBody';
import { CheckoutBreakdown } from '@/features/shipment/checkout/CheckoutBreakdown';
import { draftQuoteOf } from '@/features/shipment/checkout/checkoutState';
import { ShipmentCustomsModes } from '@/features/shipment/customs/ShipmentCustomsModes';
import { ShipmentCostPromise } from '@/features/shipment/review/ShipmentCostPromise';
import { ShipmentPackingInstructions } from '@/features/shipment/review/ShipmentPackingInstructions';
import { ShipmentReviewDetails } from '@/features/shipment/review/ShipmentReviewDetails';
import { chosenOffer } from '@/features/shipment/rules/fees';
import { useTexts } from '@/ui/hooks/useTexts';
import { ShipmentButton, ShipmentLink, ShipmentSection } from '@/ui/shipment/controls';
import { ShipmentErrorDialog } from '@/ui/shipment/ShipmentErrorDialog';
import { s } from '@/ui/shipment/styles';

/** The shipment as the backend has stored it. */
export function ReviewStep({ page, state }: StepProps) {
  const text = useTexts(TEXTS);
  const { draft, choice, customs, busy, selectedIds } = state;
  if (!draft) return null;
  // Can be undefined although there is a draft, so everything below that uses the quote has to
  // allow for that.
  const quote = draftQuoteOf(state);
  // What was captured with the draft, as opposed to the address and declaration being edited in
  // `state`. It may be absent too.
  const captured = draft.customerSnapshot;
  // Drops undefined, false and empty parts before joining, so that no blank paragraphs appear:
  // 'a', undefined and 'b' become 'a', an empty line and 'b'. If nothing is left, the body is
  // empty and the detail shows its own sentence for that. The address passes a single line break,
  // because its parts are lines and not paragraphs.
  const inform = (title: string, parts: readonly (string | false | undefined)[], separator = '\n\n') =>
    page.show({ detail: { of: 'info', title, body: parts.filter(Boolean).join(separator) } });
  const offer = quote && chosenOffer(quote, choice);
  // Without an offer all of these are undefined. The insurance row then opens a detail titled as
  // not insured, with an empty body.
  const { description, coverage, exclusions, claimInstructions, termsUrl } = offer ?? {};
  return (
    <>
      <ShipmentSection title={text.breakdown} largeTitle>
        <Charges page={page} state={state} />
      </ShipmentSection>
      <ShipmentReviewDetails
        order={draft}
        quote={quote}
        choice={choice}
        purchase={purchaseOf(state)}
        count={selectedIds.size}
        onItems={() => page.show({ sheet: 'items' })}
        onPackaging={() => page.show({ sheet: 'packaging' })}
        onAddress={() => inform(text.address, captured ? addressLines(captured) : [text.addressUnknown], '\n')}
        onRoute={() => inform(quote?.routeName || text.route, quote ? routeFacts(quote, text.weight) : [])}
        onInsurance={() =>
          inform(offer?.name ?? text.notInsured, [description, coverage, exclusions, claimInstructions, termsUrl])
        }
      />
      <ShipmentCustomsModes
        readOnly
        joined
        mode={captured?.customsDeclaration?.mode ?? customs.mode}
        disabled={busy}
        onSelect={() => {}}
        onView={() =>
          captured?.customsDeclaration ? page.show({ sheet: 'customs' }) : inform(text.customs, [text.customsUnknown])
        }
      />
      <ShipmentPackingInstructions text={captured?.packingInstructions} onView={() => page.show({ sheet: 'instructions' })} />
      <ShipmentCostPromise quote={quote} />
      {page.hasCoupons && <Coupons page={page} state={state} />}
    </>
  );
}

function Charges({ page, state }: StepProps) {
  const text = useTexts(TEXTS);
  // The two differ in weight: the stored quote gives the final breakdown, and the reference only
  // one that is marked as waiting for a route.
  const [stored, reference] = [draftQuoteOf(state), referenceQuote(state)];
  // The currency is tested and not just the quote, since amounts without one can't be shown as a
  // price. A stored quote that lacks it falls through to the reference.
  if (stored?.currency) return <CheckoutBreakdown page={page} state={state} quote={stored} final />;
  if (reference?.currency) {
    return <CheckoutBreakdown page={page} state={state} quote={reference} variant="sheet" pendingRoute />;
  }
  // Neither quote can be shown. The message appears in the page as well as in the dialog, so it
  // remains readable next to the refresh button, which loads the draft again.
  return (
    <View style={{ gap: 12 }}>
      <Text style={s.body}>{text.notReady}</Text>
      <ShipmentErrorDialog message={text.notReady} />
      <ShipmentButton secondary onPress={() => void page.refreshDraft()}>
        {text.refresh}
      </ShipmentButton>
    </View>
  );
}

/** Coupons for the freight. The breakdown leads to those for the storage fee. */
function Coupons({ page, state: { coupons } }: StepProps) {
  const text = useTexts(TEXTS);
  const { preview, loading, failed } = coupons;
  // Coupons for the storage fee don't count here. A preview with nothing but those gives false,
  // and a preview that isn't there gives undefined; both mean that nothing is offered.
  const isOffered = preview?.options.some(({ scopeType }) => scopeType !== 'STORAGE_FEE');
  // The section stays during a load and after a failure, because the customer needs to see the
  // progress or the retry button.
  if (!loading && !failed && !isOffered) return null;
  // The code in the preview wins. If it is absent, the code is looked up among the options by the
  // selected id, and if that finds nothing, the link invites the customer to select a coupon.
  const chosen = preview?.selectedCouponCode ?? preview?.options.find(({ id }) => id === preview.selectedCouponId)?.code;
  return (
    <ShipmentSection>
      <ShipmentLink
        title={text.coupons}
        value={loading ? text.loading : (chosen ?? text.chooseCoupon)}
        onPress={() => page.show({ sheet: 'coupons' })}
      />
      {failed && (
        <ShipmentButton secondary onPress={() => void page.loadCoupons()}>
          {text.retryCoupons}
        </ShipmentButton>
      )}
    </ShipmentSection>
  );
}

/**
 * City, region, postal code and country share one line, and missing ones leave no stray comma:
 * without a region, the line reads like "Lyon, 69001, FR". The other missing lines are dropped by
 * `inform`.
 */
const addressLines = ({
  recipient,
  line1,
  city,
  region,
  postalCode,
  country,
  phone,
}: NonNullable<Consolidation['customerSnapshot']>) => [
  recipient,
  line1,
  [city, region, postalCode, country].filter(Boolean).join(', '),
  phone,
];

/**
 * The label for the weight comes in as text, because this function is outside the component and
 * has no language. Grams are divided by 1000, so 1250 reads as 1.25 kg.
 */
const routeFacts = ({ description, tag, chargeableWeightGrams }: ShipmentQuote, weight: string) => [
  description,
  tag,
  `${weight}: ${chargeableWeightGrams / 1000} kg`,
];

const TEXTS = texts({
  breakdown: ['Shipment Breakdown', '运单费用明细'],
  notReady: [
    'The shipment was created, but its payable quote is not ready. Refresh or open shipment details for support.',
    '运单已创建，但可支付报价尚未就绪。请刷新或打开运单详情处理。',
  ],
  refresh: ['Refresh shipment', '刷新运单'],
  address: ['Shipping address', '收货地址'],
  addressUnknown: ['Captured address unavailable', '收货地址快照暂不可用'],
  route: ['Shipping route', '运输线路'],
  weight: ['Chargeable weight', '计费重量'],
  notInsured: ['No additional insurance', '未购买额外保险'],
  customs: ['Customs declaration', '海关申报'],
  customsUnknown: [
    'The declaration captured with this shipment is unavailable. Contact support to verify the recorded details.',
    '本运单保存的申报资料暂不可用，请联系客服核实记录。',
  ],
  coupons: ['Coupons', '优惠券'],
  loading: ['Loading…', '加载中…'],
  chooseCoupon: ['Select coupon', '选择优惠券'],
  retryCoupons: ['Retry coupons', '重试优惠券'],
});
