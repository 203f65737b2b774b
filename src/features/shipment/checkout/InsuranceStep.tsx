/*
 * Offers insurance for the chosen quote, or for a reference quote while no route is chosen. With
 * neither of them there is nothing to insure against, so the step sends the customer to the
 * carriers instead.
 */
import { Text } from 'react-native';
import { texts } from '@/core/rules/texts';
import { referenceQuote } from '@/features/shipment/checkout/charges';
import type { StepProps } from '@/features/shipment/checkout/CheckoutBody';
import { messageOf } from '@/features/shipment/checkout/checkoutMessages';
import { chosenQuote, isLocked, mustCorrect } from '@/features/shipment/checkout/checkoutState';
import { ShipmentInsurance } from '@/features/shipment/insurance/ShipmentInsurance';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { ShipmentButton, ShipmentSection } from '@/ui/shipment/controls';
import { s } from '@/ui/shipment/styles';

export function InsuranceStep({ page, state }: StepProps) {
  const text = useTexts(TEXTS);
  const language = useLanguage();
  // The order matters: the reference quote must not hide a real choice. `pendingRoute` below tells
  // the insurance view which of the two it got.
  const quote = chosenQuote(state) ?? referenceQuote(state);
  if (quote) {
    return (
      <ShipmentInsurance
        quote={quote}
        choice={state.choice}
        readOnly={isLocked(state)}
        pendingRoute={!chosenQuote(state)}
        mustChoose={mustCorrect(state, 'insurance')}
        refusal={mustCorrect(state, 'coverage') ? messageOf('coverage')[language] : undefined}
        onChange={page.choose}
      />
    );
  }
  // Steps count from 0, so the 2 below is the third step, where the carrier is chosen.
  return (
    <ShipmentSection>
      <Text style={s.body}>{text.routeFirst}</Text>
      <ShipmentButton onPress={() => page.show({ step: 2 })}>{text.choose}</ShipmentButton>
    </ShipmentSection>
  );
}

const TEXTS = texts({
  routeFirst: ['Choose a current route first.', '请先选择有效线路。'],
  choose: ['Choose carrier', '选择承运商'],
});
