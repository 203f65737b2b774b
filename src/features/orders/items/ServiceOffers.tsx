import { StyleSheet, Text, TextInput, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { itemStyles } from '@/features/orders/items/itemStyles';
import type { ServicePurchaseState } from '@/features/orders/items/useServicePurchase';
import { Choice } from '@/ui/Choice';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

type Props = { purchase: ServicePurchaseState; money: (minor: number) => string };

/** The customer chooses a service, how often they want it, and what the warehouse should know. */
export function ServiceOffers({ purchase: { options, choice, busy, chooseOffer, edit }, money }: Props) {
  const text = useTexts(TEXTS);
  return (
    <>
      {options?.offers.map((offer) => {
        const isChosen = offer.id === choice?.offer.id;
        return (
          <Choice
            key={offer.id}
            role="radio"
            label={offer.name}
            chosen={isChosen}
            disabled={busy}
            onPress={() => chooseOffer(offer)}
            style={[styles.offer, isChosen && styles.chosen]}
          >
            <View style={itemStyles.head}>
              <Text style={[ui.body, itemStyles.grows]}>{`${isChosen ? '●' : '○'} ${offer.name}`}</Text>
              <Text style={itemStyles.price}>{money(offer.unitPriceMinor)}</Text>
            </View>
            {offer.description !== '' && <Text style={ui.muted}>{offer.description}</Text>}
          </Choice>
        );
      })}

      {choice && (
        <View style={itemStyles.head}>
          <Text style={[ui.body, itemStyles.grows]}>{text.quantity}</Text>
          <Step
            sign="−"
            label={text.less}
            disabled={busy || choice.quantity <= 1}
            onPress={() => edit({ quantity: choice.quantity - 1 })}
          />
          <Text style={ui.body}>{choice.quantity}</Text>
          <Step
            sign="＋"
            label={text.more}
            disabled={busy || choice.quantity >= choice.offer.maximumQuantity}
            onPress={() => edit({ quantity: choice.quantity + 1 })}
          />
        </View>
      )}
      {choice?.offer.instructionsEnabled && (
        <View style={styles.field}>
          <Text style={ui.muted}>{choice.offer.instructionsRequired ? text.required : text.optional}</Text>
          <TextInput
            aria-label={text.instructions}
            multiline
            editable={!busy}
            maxLength={choice.offer.instructionsMaxLength}
            value={choice.instructions}
            onChangeText={(instructions) => edit({ instructions })}
            style={[ui.textArea, styles.input]}
          />
        </View>
      )}
    </>
  );
}

type StepProps = { sign: string; label: string; disabled: boolean; onPress: () => void };

const Step = ({ sign, label, disabled, onPress }: StepProps) => (
  <Pressable
    role="button"
    aria-label={label}
    aria-disabled={disabled}
    disabled={disabled}
    onPress={onPress}
    style={[ui.iconButton, disabled && itemStyles.off]}
  >
    <Text style={itemStyles.price}>{sign}</Text>
  </Pressable>
);

const TEXTS = texts({
  quantity: ['Quantity', '数量'],
  less: ['Decrease quantity', '减少数量'],
  more: ['Increase quantity', '增加数量'],
  required: ['Instructions (required)', '作业要求（必填）'],
  optional: ['Instructions (optional)', '作业要求（选填）'],
  instructions: ['Service instructions', '作业要求'],
});

const { border, accent, surface } = commerceColors;

const styles = StyleSheet.create({
  offer: { padding: 12, gap: 4, borderWidth: 1, borderColor: border, borderRadius: 8, backgroundColor: surface },
  chosen: { borderColor: accent },
  field: { gap: 8 },
  input: { minHeight: 72 },
});
