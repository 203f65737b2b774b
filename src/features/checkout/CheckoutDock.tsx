/*
 * Draws the bar at the bottom of the checkout and keeps no state: folding, accepting and
 * submitting are reported to the parent, and only the orders page is opened from here. From top to
 * bottom it stacks a notice about an order that may exist, the obstacle or the consent, a notice
 * for terms that failed to load, and the total with the button. Whether the order can be submitted
 * is decided by the parent through disabled.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { texts } from '@/core/rules/texts';
import { checkoutLayout } from '@/features/checkout/checkoutLayout';
import { checkoutCopy } from '@/features/checkout/copy';
import { FittedText } from '@/platform/fittedText';
import { Action, Check, Notice } from '@/ui/commerce/controls';
import { commerceColors } from '@/ui/commerce/tokens';
import { FeatherIcon } from '@/ui/FeatherIcon';
import { useTexts } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

/**
 * Separate from Props, because the dock passes this part on to Consent as a whole.
 */
type ConsentProps = {
  /**
   * Folding changes only what is shown. The acceptance stays as it is.
   */
  isOpen: boolean;
  isAccepted: boolean;
  /** The terms have been loaded. */
  isReady: boolean;
  onFold: (isOpen: boolean) => void;
  /**
   * Gets the new value, not a request to toggle.
   */
  onAccept: (isAccepted: boolean) => void;
  onRead: () => void;
};

type Props = ConsentProps & {
  /**
   * Its notice is added below the consent or the obstacle and replaces neither.
   */
  termsFailed: boolean;
  onReloadTerms: () => void;
  /** This order may exist. */
  isUnconfirmed: boolean;
  /** The last order may exist, and this is another one. */
  isAnother: boolean;
  /** Why the order can't be submitted. It takes the place of the consent. */
  obstacle: ReactNode;
  /**
   * Already formatted with its currency.
   */
  total: string;
  disabled: boolean;
  onSubmit: () => void;
};

/** The consent, the total and the submit button. It doesn't scroll. */
export function CheckoutDock(props: Props) {
  // What isn't named here goes to Consent. A new prop that is only for the dock must be named too,
  // or it would be passed on as well.
  const { termsFailed, onReloadTerms, isUnconfirmed, isAnother, obstacle, total, disabled, onSubmit, ...consent } = props;
  const text = useTexts(TEXTS);
  const { retry, orders } = useTexts(checkoutCopy);
  // Used as padding, but at least 8: an inset of 34 gives 34, and 0 gives 8.
  const { bottom } = useSafeAreaInsets();
  // The obstacle may be false, as the parent builds it with a condition, so it is tested and not
  // compared with undefined. When there is one, the notice about an earlier order is hidden along
  // with the consent. If both flags are set, the text for isUnconfirmed wins.
  return (
    <View style={[checkoutLayout.dock, { paddingBottom: Math.max(bottom, 8) }]}>
      {(isUnconfirmed || isAnother) && !obstacle && (
        <Notice
          message={isUnconfirmed ? text.isUnconfirmed : text.isAnother}
          retryLabel={orders}
          onRetry={() => openPage('/orders')}
          style={styles.notice}
        />
      )}
      {obstacle || <Consent {...consent} />}
      {termsFailed && <Notice message={text.termsFailed} retryLabel={retry} onRetry={onReloadTerms} />}
      <View style={checkoutLayout.dockRow}>
        <View style={checkoutLayout.amount}>
          <Text style={checkoutLayout.caption}>{text.due}</Text>
          <FittedText style={checkoutLayout.amountValue}>{total}</FittedText>
        </View>
        <Action label={text.submit} disabled={disabled} onPress={onSubmit} style={checkoutLayout.submit} />
      </View>
    </View>
  );
}

function Consent({ isOpen, isAccepted, isReady, onFold, onAccept, onRead }: ConsentProps) {
  const text = useTexts(TEXTS);
  // The folded line tells whether the terms are accepted, and pressing it only unfolds the
  // consent.
  if (!isOpen) {
    return (
      <Pressable role="button" onPress={() => onFold(true)} style={checkoutLayout.reviewTerms}>
        <Text style={checkoutLayout.caption}>{isAccepted ? text.accepted : text.review}</Text>
      </Pressable>
    );
  }
  // Three separate targets: the check changes the acceptance, the sentence opens the terms, and
  // the cross folds the notice. Reading therefore doesn't accept anything by itself. The check
  // stays disabled until the terms are loaded, so they can't be accepted before they can be read.
  return (
    <View style={checkoutLayout.consent}>
      <Check checked={isAccepted} label={text.required} disabled={!isReady} onPress={() => onAccept(!isAccepted)} />
      <Pressable role="button" onPress={onRead} style={styles.sentence}>
        {/* the dock doesn't scroll, and must leave room for the page */}
        <Text maxFontSizeMultiplier={1.3} style={checkoutLayout.consentText}>
          {text.consent}
        </Text>
      </Pressable>
      <Pressable role="button" aria-label={text.dismiss} hitSlop={12} onPress={() => onFold(false)} style={checkoutLayout.close}>
        <FeatherIcon name="x" size={12} color={commerceColors.surface} style={checkoutLayout.closeIcon} />
      </Pressable>
    </View>
  );
}

/**
 * The first text promises that submitting again won't place a second order. That holds for the
 * same order only, so a different one has the text of isAnother.
 */
const TEXTS = texts({
  isUnconfirmed: [
    'This order is not confirmed yet. Submit it again in a minute or two: it won’t be placed twice.',
    '订单尚未确认。请稍后再次提交，不会重复下单。',
  ],
  isAnother: ['Your last order may have been placed.', '上一笔订单可能已提交。'],
  due: ['Total Due', '应付总额'],
  submit: ['Submit Order', '提交订单'],
  termsFailed: ['Purchasing Terms could not be loaded', '购买条款加载失败'],
  required: ['I have reviewed and agree to the purchase rules', '我已阅读并同意购买规则'],
  consent: [
    'I agree to Velmora’s Purchases on Your Behalf Terms of Service, Legal and Procurement Policies.',
    '我同意 Velmora 代购服务条款、法律及采购政策。',
  ],
  dismiss: ['Dismiss consent notice', '收起条款提示'],
  accepted: ['Purchasing terms accepted', '已同意购买条款'],
  review: ['Review and accept purchasing terms', '查看并同意购买条款'],
});

/**
 * The sentence takes the width that the check and the cross leave over.
 */
const styles = StyleSheet.create({ sentence: { flex: 1 }, notice: { margin: 0 } });
