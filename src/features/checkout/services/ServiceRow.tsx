/*
 * Draws one service as a row, with its name and description on the left and its price and a
 * control on the right. The row keeps no state: what it shows follows from the service, its rules
 * and the current selection. Control picks one of three forms, which are a fixed tick, a stepper
 * or a checkbox. Changes leave either as a finished selection through onChange or as a request to
 * open the details through onOpen, and the parent has to pass the new selection back before the
 * row changes.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { ServiceSelection } from '@/core/contracts/checkout';
import type { RetailServiceDefinition } from '@/core/contracts/retail';
import { retailServiceRules, serviceQuantityLimit } from '@/core/rules/retailServices';
import { texts } from '@/core/rules/texts';
import { ServiceQuantity, ServiceTick } from '@/features/checkout/services/controls';
import { includedPrice, unitPrice } from '@/features/checkout/services/servicePrice';
import { Choice } from '@/ui/Choice';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { FeatherIcon } from '@/ui/FeatherIcon';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

type Props = {
  service: RetailServiceDefinition;
  productQuantity: number;
  /**
   * Undefined means that the service is not chosen. A selection supplies the quantity and the
   * instructions shown in the row.
   */
  chosen: ServiceSelection | undefined;
  /** `isTicked`: with the checkbox, not with the name. */
  onOpen: (isTicked: boolean) => void;
  /**
   * A selection with quantity 0 asks the parent to remove the service. Both the stepper and the
   * checkbox rely on that meaning.
   */
  onChange: (selection: ServiceSelection) => void;
};

/**
 * The words and the control are separate press targets side by side, so a press on the checkbox
 * does not also open the details by name. An included service shows its price behind the word
 * "Included", while others show the price per unit.
 */
export function ServiceRow({ service, productQuantity, chosen, onOpen, onChange }: Props) {
  const text = useTexts(TEXTS);
  const language = useLanguage();
  const { name, description, requiresQuote } = service;
  const { included } = retailServiceRules(service);
  return (
    <View style={styles.row}>
      <Pressable
        role="button"
        aria-label={`Details: ${name}`}
        aria-valuetext={description || undefined}
        onPress={() => onOpen(false)}
        style={styles.words}
      >
        <View style={styles.name}>
          <FeatherIcon name="shield" size={16} color={commerceColors.ink} />
          <Text style={[ui.body, styles.words]}>{name}</Text>
        </View>
        <Text numberOfLines={1} style={ui.muted}>
          {description}
        </Text>
        {chosen?.instructions && (
          <Text numberOfLines={2} style={ui.muted}>
            {chosen.instructions}
          </Text>
        )}
      </Pressable>
      <View style={styles.side}>
        <Text style={[ui.muted, styles.price]}>{included ? includedPrice(service, language) : unitPrice(service, language)}</Text>
        <Control {...{ service, productQuantity, chosen, onOpen, onChange }} />
        {requiresQuote && <Text style={ui.muted}>{text.quote}</Text>}
      </View>
    </View>
  );
}

/** Photos are counted in the row. Other services open their details first, and are removed without them. */
function Control({ service, productQuantity, chosen, onOpen, onChange }: Props) {
  const { id: serviceId, name, requiresQuote } = service;
  const { included, quantityMode } = retailServiceRules(service);
  // Checked before the quantity mode, so an included service gets the fixed tick even if it counts
  // photos. The tick does not depend on `chosen`, and the customer cannot remove it.
  if (included) {
    return (
      <Choice role="checkbox" chosen disabled label={name} onPress={() => {}}>
        <ServiceTick ticked />
      </Choice>
    );
  }
  // The minimum is 0 so that the stepper can also remove the service. Spreading `chosen` keeps
  // existing instructions when the count changes. With nothing chosen the spread adds nothing, and
  // the first press on plus sends the service's id with quantity 1, which is why serviceId is
  // given separately.
  if (quantityMode === 'photos') {
    return (
      <ServiceQuantity
        compact
        service={service}
        quantity={chosen?.quantity ?? 0}
        minimum={0}
        maximum={serviceQuantityLimit(service, productQuantity)}
        disabled={requiresQuote}
        onChange={(quantity) => onChange({ ...chosen, serviceId, quantity })}
      />
    );
  }
  // The two directions differ: a press on a chosen service sends quantity 0 at once, while a press
  // on an unchosen one sends no selection and calls onOpen(true). The tick therefore appears only
  // when the parent passes a selection back. A service that needs a quote is faded and cannot be
  // pressed.
  return (
    <Choice
      role="checkbox"
      chosen={chosen !== undefined}
      disabled={requiresQuote}
      label={name}
      hitSlop={10}
      onPress={() => (chosen ? onChange({ serviceId, quantity: 0 }) : onOpen(true))}
      style={[styles.tick, requiresQuote && styles.inactive]}
    >
      {chosen && <Text style={ui.muted}>{`× ${chosen.quantity}`}</Text>}
      <ServiceTick ticked={chosen !== undefined} />
    </Choice>
  );
}

const TEXTS = texts({ quote: ['Quote required', '需询价'] });

const styles = StyleSheet.create({
  row: {
    minHeight: 72,
    marginHorizontal: 16,
    paddingVertical: 12,
    gap: 12,
    flexDirection: 'row',
    borderBottomWidth: 1,
    borderColor: commerceColors.divider,
  },
  words: { flex: 1, gap: 4 },
  name: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  side: { minWidth: 104, maxWidth: 140, gap: 8, alignItems: 'flex-end' },
  price: { textAlign: 'right' },
  tick: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  inactive: { opacity: 0.4 },
});
