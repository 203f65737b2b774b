/*
 * Shows the procurement terms and collects the customer's consent, in a strip with a checkbox and
 * in two sheets. None of these keeps state of its own: they read `purchase.consent`, and they call
 * `agree` to accept and `open` to change the visible sheet. The strip opens either sheet by name,
 * and closing a sheet calls `open(null)`, which by itself accepts nothing. Agreeing is disabled
 * everywhere until the agreement has loaded, so that nobody accepts a text that isn't there.
 */
import { StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import type { Purchase } from '@/features/purchase/usePurchase';
import { Action, Check, Notice } from '@/ui/commerce/controls';
import { Sheet } from '@/ui/commerce/Sheet';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

type Props = { purchase: Purchase };

/**
 * The checkbox for the terms, without which nothing can be
 * bought. Hidden if the customer has accepted these terms before.
 */
export function ConsentStrip({ purchase, onRefused }: Props & { onRefused: () => void }) {
  const { consent, busy, reminderHidden, open, agree } = purchase;
  const { agreement, accepted, loading, remembered, saving, uncheck } = consent;
  const copy = useTexts(TEXTS);
  // This return has to stay below `useTexts`, since hooks must run in the same order on every
  // render. While loading, the strip stays away, because it isn't known yet whether the terms were
  // accepted before.
  if (loading || remembered || reminderHidden) return null;
  // Unchecking takes effect directly, while checking waits for `agree`. If that resolves to false,
  // `onRefused` lets the parent react. The tick follows `accepted` and not the press, so a refused
  // consent doesn't show as given.
  const toggle = async () => {
    if (accepted) uncheck();
    else if (!(await agree())) onRefused();
  };
  // The sentence and the checkbox are separate targets, so that opening the terms doesn't tick the
  // box. The × doesn't hide the strip at once but opens the reminder sheet, which explains what
  // hiding means.
  return (
    <View style={styles.strip}>
      <Check checked={accepted} label={copy.agree} disabled={!agreement || saving || busy} onPress={() => void toggle()} />
      <Pressable role="link" onPress={() => open('terms')} style={styles.link}>
        <Text style={[ui.muted, styles.sentence]}>{copy.sentence}</Text>
      </Pressable>
      <Pressable role="button" aria-label="Hide consent reminder" onPress={() => open('reminder')} style={styles.hide}>
        <Text style={styles.hideSign}>×</Text>
      </Pressable>
    </View>
  );
}

/**
 * An error appears in one place at a time. Without an agreement it replaces the loading text in
 * the body, together with a retry; with one, for instance when saving fails, it stands in the
 * footer next to the button and the terms stay readable. The Chinese line for `fallback` tells
 * readers that the text is the English original and that consent is recorded for that version.
 */
export function TermsSheet({ visible, purchase }: Props & { visible: boolean }) {
  const { consent, open, agree } = purchase;
  const { agreement, fallback, error, saving, load } = consent;
  const copy = useTexts(TEXTS);
  return (
    <Sheet
      visible={visible}
      title={agreement?.title ?? copy.terms}
      onClose={() => open(null)}
      footer={
        // below the terms, which can be longer than the screen
        <>
          {agreement && error !== '' && <Notice message={error} />}
          <AgreeAction label={copy.agreeAndContinue} disabled={!agreement} busy={saving} onPress={agree} />
        </>
      }
    >
      {agreement ? (
        <>
          {fallback && <Text style={[ui.muted, styles.text]}>以下为已发布的英文原文；同意后记录此英文版本。</Text>}
          <AgreementText body={agreement.body} />
        </>
      ) : (
        <Notice message={error || copy.loading} onRetry={() => void load()} />
      )}
    </Sheet>
  );
}

/**
 * Unlike in the terms sheet, errors go to the footer whether or not the agreement has loaded, and
 * come with a retry. The body then keeps the loading text. The closing sentence stands right above
 * the button, because dismissing this sheet and agreeing have different results.
 */
export function ReminderSheet({ visible, purchase }: Props & { visible: boolean }) {
  const { consent, open, agree } = purchase;
  const { agreement, error, saving, load } = consent;
  const copy = useTexts(TEXTS);
  return (
    <Sheet
      visible={visible}
      title={copy.hide}
      onClose={() => open(null)}
      footer={
        <>
          {error !== '' && <Notice message={error} onRetry={() => void load()} />}
          <Text style={[ui.muted, styles.closing]}>{copy.closing}</Text>
          <AgreeAction label={copy.fullyAgree} disabled={!agreement} busy={saving} onPress={agree} />
        </>
      }
    >
      {agreement ? <AgreementText body={agreement.body} /> : <Text style={[ui.body, styles.text]}>{copy.loading}</Text>}
    </Sheet>
  );
}

type ActionProps = { label: string; disabled: boolean; busy: boolean; onPress: () => Promise<boolean> };

/**
 * Drops the promise's result, as a button has no use for it. A refusal is visible in the sheets
 * through `consent.error`, not through this return value.
 */
const AgreeAction = ({ onPress, ...action }: ActionProps) => (
  <Action {...action} onPress={() => void onPress()} style={styles.action} />
);

/**
 * Understands just enough Markdown for the terms: a line that starts with `#` becomes a heading,
 * so "## Fees" is shown as "Fees". Other marks appear as they are written, and a `#` after a space
 * doesn't count.
 */
function AgreementText({ body }: { body: string }) {
  // Accepts both kinds of line ending and drops blank lines, since the `gap` of the style already
  // separates paragraphs. The index is good enough as a key, because the lines have no state and
  // keep their order.
  const lines = body.split(/\r?\n/).filter((line) => line.trim());
  return (
    <View style={styles.text}>
      {lines.map((line, index) =>
        line.startsWith('#') ? (
          <Text key={index} role="heading" style={ui.heading}>
            {line.replace(/^#+\s*/, '')}
          </Text>
        ) : (
          <Text key={index} style={ui.body}>
            {line}
          </Text>
        ),
      )}
    </View>
  );
}

/**
 * Each entry has the English text first and the Chinese one second.
 */
const TEXTS = texts({
  agree: ['Agree to procurement terms', '同意采购服务条款'],
  sentence: ['I agree to Velmora’s Purchases on Your Behalf Terms', '我同意 Velmora 代购服务条款'],
  terms: ['Procurement Service Terms', '采购服务条款'],
  loading: ['Loading terms…', '正在加载条款…'],
  agreeAndContinue: ['Agree and continue', '同意并继续'],
  hide: ['Agree & Hide Reminder', '同意并隐藏提示'],
  closing: [
    'Closing this reminder does not accept the terms or add an item to your cart.',
    '关闭提示不会接受条款，也不会加入购物车。',
  ],
  fullyAgree: ['I Fully Agree', '我完全同意'],
});

/**
 * The link and the × are at least 44 high, so that they stay easy to hit although their texts are
 * small.
 */
const styles = StyleSheet.create({
  strip: {
    minHeight: 44,
    paddingLeft: 16,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: commerceColors.field,
  },
  link: { flex: 1, minHeight: 44, justifyContent: 'center' },
  sentence: { color: commerceColors.ink, textDecorationLine: 'underline' },
  hide: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  hideSign: { ...commerceFonts.regular, fontSize: 18, lineHeight: 24, color: commerceColors.muted },
  text: { paddingHorizontal: 16, paddingBottom: 12, gap: 8 },
  closing: { paddingTop: 12, paddingHorizontal: 16 },
  action: { marginHorizontal: 16, marginTop: 12 },
});
