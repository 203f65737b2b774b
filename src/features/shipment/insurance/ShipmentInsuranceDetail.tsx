/*
 * Shows the published terms of one insurance offer in a sheet and lets the customer tick or untick
 * it. The tick is local state, seeded from the choice, and reaches the parent when the footer
 * button is pressed, unless the sheet is read-only or the offer is in a foreign currency. The
 * premium beside the checkbox comes from the quote and the choice in the props, so ticking doesn't
 * change it. The link to the policy terms works apart from all that and has its own error dialog.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { ShipmentInsuranceOffer, ShipmentQuote } from '@/core/contracts/shipping';
import { texts } from '@/core/rules/texts';
import { coverageLabels, isForeign, offerTexts, premiumText } from '@/features/shipment/insurance/offerFacts';
import { ratePercent } from '@/features/shipment/review/breakdownFigures';
import type { ShipmentChoice } from '@/features/shipment/rules/choice';
import { SheetBody } from '@/features/warehouse/sheets/sheetParts';
import { openLink } from '@/platform/browser';
import { Choice } from '@/ui/Choice';
import { useCommand } from '@/ui/hooks/useCommand';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { ShipmentButton } from '@/ui/shipment/controls';
import { ShipmentErrorDialog } from '@/ui/shipment/ShipmentErrorDialog';
import { s } from '@/ui/shipment/styles';
import { WarehouseCheckbox } from '@/ui/warehouse/controls';
import { WarehouseDetailSheet } from '@/ui/warehouse/WarehouseDetailSheet';

type Props = {
  option: ShipmentInsuranceOffer;
  quote: ShipmentQuote;
  choice: ShipmentChoice;
  /**
   * The checkbox is then disabled, and the footer button closes the sheet without calling
   * onConfirm.
   */
  readOnly?: boolean;
  onClose(): void;
  /** Whether the customer takes this offer. */
  onConfirm(isTaken: boolean): void;
};

/** Everything that is published about one offer. */
export function ShipmentInsuranceDetail({ option, quote, choice, readOnly = false, onClose, onConfirm }: Props) {
  const text = useTexts(TEXTS);
  const shared = useTexts(offerTexts);
  const language = useLanguage();
  // Read from the choice on the first render only. A later change of the choice doesn't move the
  // tick while the sheet stays mounted.
  const [isTaken, setTaken] = useState(choice.insuranceCode === option.code);
  const { name, rate, basisLabel, maxCoverage, exclusions, claimInstructions, declarationBased } = option;
  // The last step needs || because coverageLabels returns '' when it knows none of the risks. With
  // types ['loss', 'other'] it gives "Loss coverage", with ['other'] it gives '' and the noTerms
  // text is shown.
  const coverage = option.coverage ?? option.description ?? (coverageLabels(option, language) || text.noTerms);
  // An offer without a currency isn't foreign, so it stays selectable. An offer in USD on a quote
  // in CNY is fixed, and its premium shows as "—".
  const isFixed = readOnly || isForeign(option, quote);
  const note = declarationBased ? text.byDeclaration : text.byInsured;
  // Used by the footer button alone. The sheet itself gets the plain onClose, so closing it that
  // way drops a changed tick. The button reports the tick even if it is the same as before.
  const close = () => {
    if (!isFixed) onConfirm(isTaken);
    onClose();
  };
  return (
    <WarehouseDetailSheet
      title={name}
      closeLabel={text.closeDetails}
      backdropColor="transparent"
      onClose={onClose}
      footer={
        <View style={styles.footer}>
          <Choice
            role="checkbox"
            chosen={isTaken}
            label={text.select(name)}
            aria-valuetext={premiumText(quote, choice, option)}
            disabled={isFixed}
            onPress={() => setTaken(!isTaken)}
            style={styles.choice}
          >
            <WarehouseCheckbox checked={isTaken} disabled={isFixed} />
            <Text style={s.smallBody}>{premiumText(quote, choice, option)}</Text>
          </Choice>
          <View style={s.grow}>
            <ShipmentButton onPress={close}>{shared.close}</ShipmentButton>
          </View>
        </View>
      }
    >
      <SheetBody testID="shipment-insurance-details" style={styles.body}>
        <Heading>{name}</Heading>
        <Text style={s.body}>{coverage}</Text>
        <Text style={s.body}>{`${text.rate}: ${ratePercent(rate)}`}</Text>
        {basisLabel && <Text style={s.body}>{basisLabel}</Text>}
        {maxCoverage !== undefined && (
          <Text style={s.body}>{`${text.most}: ${maxCoverage} ${option.currency ?? quote.currency ?? ''}`}</Text>
        )}
        {exclusions && <Heading>{text.exclusions}</Heading>}
        {exclusions && <Text style={s.body}>{exclusions}</Text>}
        {claimInstructions && <Heading>{text.claims}</Heading>}
        {claimInstructions && <Text style={s.body}>{claimInstructions}</Text>}
        <TermsLink url={option.termsUrl} />
        <View style={s.divider} />
        <Heading>{text.premium}</Heading>
        <Text style={s.body}>{[ratePercent(rate), basisLabel].filter(Boolean).join(' · ')}</Text>
        <Text style={s.muted}>{isForeign(option, quote) ? shared.noRate : note}</Text>
      </SheetBody>
    </WarehouseDetailSheet>
  );
}

const Heading = ({ children }: { children: string }) => (
  <Text role="heading" style={s.strong}>
    {children}
  </Text>
);

/**
 * The default '' gives the pattern below a string to test when an offer has no url, and then
 * nothing is rendered.
 */
function TermsLink({ url = '' }: { url?: string }) {
  const text = useTexts(TEXTS);
  const { run, failure, dismiss } = useCommand(openLink);
  // Must stay below the hooks, because React needs them to run in the same order on each render. A
  // link is offered for http and https in upper or lower case. An address without a scheme, or
  // with another one, shows no link.
  if (!/^https?:\/\//i.test(url)) return null;
  return (
    <>
      <Pressable role="link" aria-label={text.terms} onPress={() => void run(url)} style={styles.link}>
        <Text style={[s.body, styles.linkText]}>{text.terms}</Text>
      </Pressable>
      <ShipmentErrorDialog message={failure && text.notOpened} onClose={dismiss} />
    </>
  );
}

/**
 * Each entry holds the English text and then the Chinese one. The constant may stand below the
 * components because they read it when they render, after the whole module has been evaluated.
 */
const TEXTS = texts({
  closeDetails: ['Close insurance details', '关闭保险详情'],
  noTerms: ['Coverage terms have not been published for this offer.', '此方案尚未发布保障说明。'],
  rate: ['Premium rate', '保费费率'],
  most: ['Maximum insured value', '最高保额'],
  exclusions: ['Exclusions', '除外责任'],
  claims: ['Claims', '理赔指引'],
  terms: ['Read policy terms', '阅读保险条款'],
  notOpened: ['The policy link could not be opened. Try again.', '条款链接暂时无法打开，请重试。'],
  premium: ['Insurance premium', '保险保费'],
  byDeclaration: ['Premium follows the published declaration rules.', '保费按已发布申报规则计算。'],
  byInsured: ['Premium is calculated from your insured value.', '保费根据填写的投保金额计算。'],
  select: [(name: string) => `Select ${name}`, (name) => `选择 ${name}`],
});

const styles = StyleSheet.create({
  body: { padding: 16, gap: 10 },
  footer: { gap: 16, flexDirection: 'row', alignItems: 'center' },
  choice: { minWidth: '40%', minHeight: 48, gap: 4, alignItems: 'center', justifyContent: 'center' },
  link: { minHeight: 44, justifyContent: 'center' },
  linkText: { textDecorationLine: 'underline' },
});
