/*
 * Lets the customer settle the insurance of a shipment: offers in two groups, an insured value
 * where the offer needs one, and a way to go without. The choice itself lives with the caller, and
 * each action sends a new one through onChange. Only two things are remembered here: which offer's
 * details are open and whether the decline dialog is up. Both ways of declining lead through that
 * dialog, so the choice isn't cleared before the customer confirms.
 */
import { useState } from 'react';
import { Text, View } from 'react-native';
import type { ShipmentInsuranceOffer, ShipmentQuote } from '@/core/contracts/shipping';
import { amountProblem } from '@/core/rules/amountInput';
import { texts } from '@/core/rules/texts';
import { DeclineDialog } from '@/features/shipment/insurance/DeclineDialog';
import { InsuranceOffer } from '@/features/shipment/insurance/InsuranceOffer';
import { isForeign } from '@/features/shipment/insurance/offerFacts';
import { ShipmentInsuranceDetail } from '@/features/shipment/insurance/ShipmentInsuranceDetail';
import type { ShipmentChoice } from '@/features/shipment/rules/choice';
import { chosenOffer } from '@/features/shipment/rules/fees';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { ShipmentChoiceRow, ShipmentField, ShipmentSection } from '@/ui/shipment/controls';
import { Revealed, useFocusWhen } from '@/ui/shipment/FieldScroll';
import { s } from '@/ui/shipment/styles';

type Props = {
  quote: ShipmentQuote;
  choice: ShipmentChoice;
  readOnly?: boolean;
  /** No route is chosen yet, so the premium is unknown. */
  pendingRoute?: boolean;
  /** The customer has just read that they must take an offer or say that they want none. */
  mustChoose?: boolean;
  /** Why the insured value can't be used. */
  refusal?: string;
  /**
   * Gets the complete choice with the untouched fields copied in, so the caller can put it in
   * place of the old one.
   */
  onChange(choice: ShipmentChoice): void;
};

/** The customer takes one offer, or says that they want none. */
export function ShipmentInsurance({ quote, choice, refusal, onChange, ...props }: Props) {
  const { readOnly = false, pendingRoute = false, mustChoose = false } = props;
  const text = useTexts(TEXTS);
  const language = useLanguage();
  // Brings the customer to the insured value once it is refused. The field is there only while the
  // chosen offer isn't declarationBased.
  const insuredField = useFocusWhen(refusal !== undefined);
  const [opened, setOpened] = useState<ShipmentInsuranceOffer>();
  const [isDeclining, setDeclining] = useState(false);
  // A quote without a list is treated like one with an empty list: the noOffers text appears, and
  // the customer can still go without.
  const { insurance: offers = [] } = quote;
  const platform = offers.filter(({ providerKind }) => providerKind === 'platform');
  // Everything that isn't 'platform' lands here, even an offer without a kind, so no offer drops
  // out between the groups.
  const others = offers.filter(({ providerKind }) => providerKind !== 'platform');
  // A single 'third-party' offer is enough to give the whole second group that title.
  const isOutside = others.some(({ providerKind }) => providerKind === 'third-party');
  const chosen = chosenOffer(quote, choice);

  // The insured value stays as it was typed, so switching to another offer doesn't empty the
  // field.
  const take = ({ code, types }: ShipmentInsuranceOffer) => onChange({ ...choice, insuranceCode: code, insuranceTypes: types });

  // Code, types and insured value are cleared together, so nothing of an earlier offer is left in
  // the choice. The row for going without compares with the code set here to show itself as
  // selected.
  function decline() {
    setDeclining(false);
    onChange({ ...choice, insuranceCode: '', insuranceTypes: [], insuredValue: '' });
  }

  // The details can be opened even for an offer that can't be taken, so the same conditions that
  // disable the card are checked here again. Giving up the offer that is chosen now opens the
  // decline dialog first, and giving up any other one changes nothing.
  function applyDetail(offer: ShipmentInsuranceOffer, isTaken: boolean) {
    if (readOnly || isForeign(offer, quote)) return;
    if (isTaken) take(offer);
    else if (offer.code === choice.insuranceCode) setDeclining(true);
  }

  // onChoose takes the offer without checking readOnly, because the card disables its own radio
  // for that.
  const cards = (group: ShipmentInsuranceOffer[]) =>
    group.map((offer) => (
      <InsuranceOffer
        key={offer.code}
        offer={offer}
        quote={quote}
        choice={choice}
        readOnly={readOnly}
        pendingRoute={pendingRoute}
        onChoose={() => take(offer)}
        onDetails={() => setOpened(offer)}
      />
    ));

  // The insured value is keyed by the offer's code, so another offer mounts a fresh field. An
  // error appears there only after a refusal, and then a problem found by amountProblem is shown
  // before the refusal text.
  return (
    <>
      {platform.length > 0 && <ShipmentSection title={text.platform}>{cards(platform)}</ShipmentSection>}
      <ShipmentSection title={isOutside ? text.thirdParty : text.insurance}>
        {offers.length === 0 && <Text style={s.body}>{text.noOffers}</Text>}
        {cards(others)}
        {chosen && !chosen.declarationBased && (
          <Revealed key={chosen.code} when={choice.insuredValue === ''}>
            <ShipmentField
              ref={insuredField}
              label={`${text.insured} (${quote.currency ?? ''})`}
              error={refusal && (amountProblem(choice.insuredValue, language) ?? refusal)}
              inputMode="decimal"
              maxLength={16}
              readOnly={readOnly}
              value={choice.insuredValue}
              onChangeText={(insuredValue) => onChange({ ...choice, insuredValue })}
            />
          </Revealed>
        )}
        <Text role="heading" style={s.title}>
          {text.none}
        </Text>
        <Revealed when={mustChoose}>
          <View role="radiogroup" aria-label={text.none}>
            <ShipmentChoiceRow
              title={text.without}
              description={text.withoutNote}
              selected={choice.insuranceCode === ''}
              disabled={readOnly}
              onPress={() => setDeclining(true)}
            />
          </View>
        </Revealed>
      </ShipmentSection>
      {opened && (
        <ShipmentInsuranceDetail
          key={opened.code}
          option={opened}
          quote={quote}
          choice={choice}
          readOnly={readOnly}
          onClose={() => setOpened(undefined)}
          onConfirm={(isTaken) => applyDetail(opened, isTaken)}
        />
      )}
      {isDeclining && <DeclineDialog onClose={() => setDeclining(false)} onDecline={decline} />}
    </>
  );
}

const TEXTS = texts({
  platform: ['Velmora Insurance', 'Velmora 保障'],
  thirdParty: ['Third-party Insurance', '第三方保险'],
  insurance: ['Shipment insurance', '运输保险'],
  noOffers: ['No insurance offers are published for this route.', '此线路尚未提供可购买的保险方案。'],
  insured: ['Insured value', '投保金额'],
  none: ['No Insurance', '不购买保险'],
  without: ['Ship without insurance', '不购买保险'],
  withoutNote: ['No compensation for shipment incidents', '运输事故不提供额外赔付'],
});
