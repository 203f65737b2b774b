/*
 * Shows one service in a sheet and edits a draft of its quantity, tick and instructions. On each
 * render `confirmedDraft` turns the draft into a selection, which decides whether the button is
 * enabled and what `onConfirm` receives. Without a selection, confirming shows a hint about the
 * instructions instead. The draft is discarded when the sheet closes without confirming, and the
 * caller does the closing after a confirmation.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { CartLine } from '@/core/contracts/cart';
import type { ServiceSelection } from '@/core/contracts/checkout';
import type { RetailServiceDefinition } from '@/core/contracts/retail';
import { retailServiceRules, serviceQuantityLimit } from '@/core/rules/retailServices';
import { texts } from '@/core/rules/texts';
import { CheckoutProductSummary, DetailServiceCheck, ServiceQuantity } from '@/features/checkout/services/controls';
import { confirmedDraft, draftOf, isOnce, type ServiceDraft } from '@/features/checkout/services/serviceChoices';
import { ServiceExamples } from '@/features/checkout/services/ServiceExamples';
import { ServiceInstructions } from '@/features/checkout/services/ServiceInstructions';
import { includedPrice } from '@/features/checkout/services/servicePrice';
import { ServiceVideoPreview } from '@/features/checkout/ServiceVideoPreview';
import { CheckoutNotification } from '@/ui/commerce/CheckoutNotification';
import { Action } from '@/ui/commerce/controls';
import { commerceMoney } from '@/ui/commerce/money';
import { Sheet } from '@/ui/commerce/Sheet';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';

/**
 * These services get another layout: a compact heading, a larger product summary and examples, and
 * prices marked as US dollars. What can be chosen does not depend on it.
 */
const EXPANDED_DETAIL_SERVICE_CODES = [
  'CHECKOUT_DUST_BAG',
  'CHECKOUT_FOLD_BOX',
  'CHECKOUT_SHOE_TREES',
  'CHECKOUT_VACUUM',
  'CHECKOUT_REMOVE_TAGS',
  'CHECKOUT_REMOVE_PACKAGING',
];

type Props = {
  visible: boolean;
  line: CartLine;
  service: RetailServiceDefinition;
  /**
   * Undefined when the service is not in the current choices. Then a quantity of 0 has nothing to
   * remove.
   */
  chosen: ServiceSelection | undefined;
  /** The customer opened it with its checkbox. */
  isTicked: boolean;
  /** Saving failed because its instructions are missing. */
  lacksInstructions: boolean;
  /** A quantity of 0 removes the service. */
  onConfirm: (selection: ServiceSelection) => void;
  onClose: () => void;
};

/** Describes one service and takes its quantity and instructions. Changes are kept only with "Confirm". */
export function ServiceDetail({ visible, line, service, chosen, onConfirm, onClose, ...opened }: Props) {
  const text = useTexts(TEXTS);
  // Read once when mounted. The caller must use a new key for each opening, or an abandoned draft
  // would come back.
  const [draft, setDraft] = useState(() => draftOf(service, chosen, line.quantity, opened.isTicked));
  // Starts as the caller says, then follows what happens here: a refused confirmation sets it, and
  // editing the instructions clears it.
  const [lacksInstructions, setLacksInstructions] = useState(opened.lacksInstructions);
  // The address of the video being played. Empty means that no preview is open.
  const [video, setVideo] = useState('');
  const rules = retailServiceRules(service);
  const expanded = EXPANDED_DETAIL_SERVICE_CODES.includes(service.code);

  // Undefined when the instructions are still needed. The button then stays enabled, so that a
  // press can explain what is missing. With quantity 0 it is disabled for a service that was not
  // chosen, and enabled for one that was.
  const selection = confirmedDraft(service, draft, serviceQuantityLimit(service, line.quantity));
  // a chosen service can still be removed
  const changesNothing = !chosen && selection?.quantity === 0;
  const confirm = () => {
    if (selection) onConfirm(selection);
    else setLacksInstructions(true);
  };
  // The general notice is used when there is no purchase notice. Facts with empty words are left
  // out below, while the introduction is shown in any case.
  const facts = [
    [text.time, rules.serviceTime],
    [text.notice, rules.purchaseNotice || rules.notice],
    [text.guarantee, rules.serviceGuarantee],
  ] as const;

  // An included service can't be changed, so its button only closes the sheet. A service that
  // requires a quote can be read about but not confirmed.
  return (
    <Sheet
      visible={visible}
      title={service.name}
      height={700}
      avoidKeyboard
      compactHeading={expanded}
      onClose={onClose}
      pinned={<CheckoutProductSummary line={line} inSheet expanded={expanded} />}
      footer={
        <View style={styles.footer}>
          {lacksInstructions && (
            <View style={styles.toast}>
              <CheckoutNotification
                bottom={8}
                message={service.code === 'CHECKOUT_REPACKAGING' ? text.repackaging : text.missing}
              />
            </View>
          )}
          <View style={styles.row}>
            <Amount line={line} service={service} draft={draft} expanded={expanded} onChange={setDraft} />
            {rules.included ? (
              <Action label={text.done} onPress={onClose} style={styles.confirm} />
            ) : (
              <Action
                label={text.confirm}
                accessibilityLabel={text.confirmService}
                disabled={service.requiresQuote || changesNothing}
                onPress={confirm}
                style={styles.confirm}
              />
            )}
          </View>
        </View>
      }
    >
      <View style={styles.body}>
        <Fact title={text.introduction} words={rules.introduction} />
        <ServiceExamples service={service} rules={rules} expanded={expanded} onPlay={setVideo} />
        {facts.map(([title, words]) => words !== '' && <Fact key={title} title={title} words={words} />)}
        {!rules.included && rules.instructionsEnabled && (
          <ServiceInstructions
            rules={rules}
            suggests={service.code === 'CHECKOUT_REMOVE_PACKAGING'}
            isMissing={lacksInstructions}
            value={draft.instructions}
            onChange={(instructions) => {
              // Any edit hides the hint, even if the text is still not enough. The next press of
              // the button checks it again.
              setDraft({ ...draft, instructions });
              setLacksInstructions(false);
            }}
          />
        )}
      </View>
      {video !== '' && <ServiceVideoPreview url={video} title={service.name} onClose={() => setVideo('')} />}
    </Sheet>
  );
}

const Fact = ({ title, words }: { title: string; words: string }) => (
  <View style={styles.fact}>
    <Text style={ui.heading}>{title}</Text>
    <Text style={ui.body}>{words}</Text>
  </View>
);

/**
 * `onChange` takes the whole draft, so each change must copy the other fields, or the typed
 * instructions would be lost.
 */
type AmountProps = {
  line: CartLine;
  service: RetailServiceDefinition;
  draft: ServiceDraft;
  expanded: boolean;
  onChange: (draft: ServiceDraft) => void;
};

/** A checkbox, or a stepper for services that are counted. */
function Amount({ line, service, draft, expanded, onChange }: AmountProps) {
  const text = useTexts(TEXTS);
  const language = useLanguage();
  const { name, unitPriceMinor, currency } = service;
  const { quantity, ticked } = draft;
  // The same limit that `confirmedDraft` gets, so the stepper can't offer more than can be
  // confirmed.
  const limit = serviceQuantityLimit(service, line.quantity);
  // Puts `US` before the formatted amount only for dollars in the expanded layout.
  const price = (minor: number) => `${expanded && currency === 'USD' ? 'US' : ''}${commerceMoney(minor, currency)}`;

  // This comes before the other cases: an included service shows a fixed tick and has no way to
  // change the draft.
  if (retailServiceRules(service).included) {
    return <DetailServiceCheck checked disabled label={text.included} price={includedPrice(service, language)} />;
  }
  if (isOnce(service, limit)) {
    // Changes only the tick and leaves the quantity alone. `confirmedDraft` later turns the tick
    // into a quantity.
    const toggle = () => onChange({ ...draft, ticked: !ticked });
    return <DetailServiceCheck checked={ticked} label={name} price={price(unitPriceMinor)} onPress={toggle} />;
  }
  // The stepper goes down to 0 so that a chosen service can be removed. The price is for the whole
  // quantity: 3 at 500 each shows 1500 in minor units. The text about the maximum stays mounted,
  // empty and without height, because screen readers announce a change inside a live region more
  // reliably than a new one.
  return (
    <View style={styles.amount}>
      <ServiceQuantity
        service={service}
        quantity={quantity}
        minimum={0}
        maximum={limit}
        onChange={(changed) => onChange({ ...draft, quantity: changed })}
      />
      <Text style={ui.muted}>{price(unitPriceMinor * quantity)}</Text>
      <Text accessibilityLiveRegion="polite" style={[ui.muted, quantity < limit && styles.hidden]}>
        {quantity >= limit ? text.most : ''}
      </Text>
    </View>
  );
}

/**
 * `confirmService` is read out in place of the short label, which tells this button from the
 * catalogue's own "Confirm".
 */
const TEXTS = texts({
  introduction: ['Service Introduction', '服务介绍'],
  time: ['Service Time', '执行时间'],
  notice: ['Purchase Notice', '购买须知'],
  guarantee: ['Service Guarantee', '服务保障'],
  included: ['Included', '已包含'],
  most: ['Maximum quantity reached', '已达到数量上限'],
  done: ['Done', '完成'],
  confirm: ['Confirm', '确认'],
  confirmService: ['Confirm service', '确认服务'],
  missing: ['Enter the service instructions before confirming.', '请填写服务要求并注明需保留的内容。'],
  repackaging: ['Add your repackaging instructions\nand specify what to keep.', '请填写服务要求并注明需保留的内容。'],
});

/**
 * The negative margin of `toast` cancels the footer's padding of 16, so the hint gets the full
 * width. Its height keeps room for the message above the buttons.
 */
const styles = StyleSheet.create({
  footer: { paddingHorizontal: 16, paddingTop: 8, borderTopWidth: 8, borderColor: commerceColors.divider },
  toast: { minHeight: 72, marginHorizontal: -16 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  confirm: { flex: 1 },
  amount: { minWidth: 112, maxWidth: 150, gap: 2, alignItems: 'center' },
  hidden: { height: 0 },
  body: { padding: 16, gap: 20 },
  fact: { gap: 4 },
});
