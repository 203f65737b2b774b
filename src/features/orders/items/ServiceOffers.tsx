/*
 * Lets the customer pick one service and then set its quantity and instructions. The offers, the
 * current choice and the functions that change it all come from the purchase state of the parent,
 * so nothing chosen is stored here. A press on an offer goes to chooseOffer, and the fields that
 * open below it send partial changes through edit. While the purchase is busy, all of these inputs
 * are locked.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet, Text, TextInput, type TextInputInstance, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { itemStyles } from '@/features/orders/items/itemStyles';
import type { ServiceChoice } from '@/features/orders/items/servicePurchase';
import type { ServicePurchaseState } from '@/features/orders/items/useServicePurchase';
import { PaymentMark } from '@/features/payments/paymentParts';
import { Choice } from '@/ui/Choice';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { focusSoon } from '@/ui/focusSoon';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

/**
 * The formatter is passed in because prices arrive in minor units, and the currency isn't known to
 * this component.
 */
type Props = { purchase: ServicePurchaseState; money: (minor: number) => string };

/** The customer chooses a service. Below it, they say how often they want it, and what the warehouse should know. */
export function ServiceOffers({ purchase, money }: Props) {
  // Options may not be there yet. The optional chaining then returns undefined, which React
  // renders as nothing.
  const { options, choice, busy, chooseOffer } = purchase;
  // For screen readers the price and description are joined into one value. Empty parts are
  // filtered out first, so an offer without a description doesn't end in a stray comma.
  return options?.offers.map((offer) => {
    // Without a choice the right side is undefined and no offer counts as chosen. A match proves
    // that there is a choice, which is why it can be passed to the fields below without another
    // check.
    const isChosen = offer.id === choice?.offer.id;
    return (
      <View key={offer.id} style={styles.field}>
        <Choice
          role="radio"
          label={offer.name}
          aria-valuetext={[money(offer.unitPriceMinor), offer.description].filter(Boolean).join(', ')}
          chosen={isChosen}
          disabled={busy}
          onPress={() => chooseOffer(offer)}
          style={[styles.offer, isChosen && styles.chosen]}
        >
          <View style={itemStyles.head}>
            <PaymentMark checked={isChosen} />
            <Text style={[ui.body, itemStyles.grows]}>{offer.name}</Text>
            <Text style={itemStyles.price}>{money(offer.unitPriceMinor)}</Text>
          </View>
          {offer.description !== '' && <Text style={ui.muted}>{offer.description}</Text>}
        </Choice>
        {isChosen && <Wishes purchase={purchase} choice={choice} />}
      </View>
    );
  });
}

/**
 * Mounted below the chosen offer only. Choosing another offer mounts it anew there, so required
 * instructions receive the focus again for that offer.
 */
function Wishes({ purchase: { busy, edit }, choice }: { purchase: ServicePurchaseState; choice: ServiceChoice }) {
  const text = useTexts(TEXTS);
  const { quantity, instructions, offer } = choice;
  // These limits belong to the offer. The quantity stays between 1 and the maximum because the
  // buttons are disabled at both ends: with a maximum of 3, the plus button works at 2 and is off
  // at 3. A maximum length of 0 is turned into undefined for the input, so it means no limit,
  // where 0 itself would allow no text.
  const { instructionsEnabled, instructionsRequired, instructionsMaxLength, maximumQuantity } = offer;
  // Lets the effect below reach the input. The effect returns what focusSoon gives back, so React
  // can use that as the cleanup when the fields disappear.
  const field = useRef<TextInputInstance>(null);
  // the focus also scrolls to the field
  useEffect(() => (instructionsRequired ? focusSoon(field) : undefined), [instructionsRequired]);
  return (
    <>
      <View style={itemStyles.head}>
        <Text style={[ui.body, itemStyles.grows]}>{text.quantity}</Text>
        <Step sign="−" label={text.less} disabled={busy || quantity <= 1} onPress={() => edit({ quantity: quantity - 1 })} />
        <Text accessibilityLiveRegion="polite" style={ui.body}>
          {quantity}
        </Text>
        <Step
          sign="＋"
          label={text.more}
          disabled={busy || quantity >= maximumQuantity}
          onPress={() => edit({ quantity: quantity + 1 })}
        />
      </View>
      {instructionsEnabled && (
        <View style={styles.field}>
          <Text style={ui.muted}>{instructionsRequired ? text.required : text.optional}</Text>
          <TextInput
            ref={field}
            aria-label={text.instructions}
            multiline
            editable={!busy}
            maxLength={instructionsMaxLength || undefined}
            value={instructions}
            onChangeText={(typed) => edit({ instructions: typed })}
            style={[ui.textArea, styles.input]}
          />
        </View>
      )}
    </>
  );
}

/**
 * The sign is what is seen, and the label is what a screen reader announces, as a bare plus or
 * minus says little about its purpose.
 */
type StepProps = { sign: string; label: string; disabled: boolean; onPress: () => void };

/**
 * Doesn't know the quantity or its limits. The caller must set disabled at the ends of the range,
 * otherwise a press would step past them.
 */
const Step = ({ sign, label, disabled, onPress }: StepProps) => (
  <Pressable
    repeats
    role="button"
    aria-label={label}
    disabled={disabled}
    onPress={onPress}
    style={[ui.iconButton, disabled && itemStyles.off]}
  >
    <Text style={itemStyles.price}>{sign}</Text>
  </Pressable>
);

/**
 * The required and optional texts are captions above the field, whereas the instructions text
 * names the field for screen readers, as the input isn't tied to its caption.
 */
const TEXTS = texts({
  quantity: ['Quantity', '数量'],
  less: ['Decrease quantity', '减少数量'],
  more: ['Increase quantity', '增加数量'],
  required: ['Instructions (required)', '作业要求（必填）'],
  optional: ['Instructions (optional)', '作业要求（选填）'],
  instructions: ['Service instructions', '作业要求'],
});

const { border, accent, surface } = commerceColors;

/**
 * The chosen style must follow the offer style in the list, because both set the border colour and
 * the later one wins.
 */
const styles = StyleSheet.create({
  offer: { padding: 12, gap: 4, borderWidth: 1, borderColor: border, borderRadius: 8, backgroundColor: surface },
  chosen: { borderColor: accent },
  field: { gap: 8 },
  input: { minHeight: 72 },
});
