/*
 * Chooses the scrolling container for the current step and fills it. Steps 0 and 1 are item lists
 * with the step's own parts as header and footer, while steps 2 to 4 are forms in a scroll view.
 * One function maps the step to its parts, and the component places them, with a retry for the
 * saved customs declaration on top if reading it failed.
 */
import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { CarrierStep } from '@/features/shipment/checkout/CarrierStep';
import { selectedRows, type ShipmentCheckoutState } from '@/features/shipment/checkout/checkoutState';
import { InsuranceStep } from '@/features/shipment/checkout/InsuranceStep';
import { ItemList } from '@/features/shipment/checkout/ItemList';
import { ItemsNote } from '@/features/shipment/checkout/ItemsNote';
import { PackagingStep, ParcelCard, ParcelInstructions } from '@/features/shipment/checkout/PackagingStep';
import { ReviewStep } from '@/features/shipment/checkout/ReviewStep';
import type { ShipmentCheckout } from '@/features/shipment/checkout/shipmentCheckout';
import { useKeyboardSpace } from '@/ui/hooks/useKeyboardHeight';
import { useTexts } from '@/ui/hooks/useTexts';
import { ShipmentButton, ShipmentSection } from '@/ui/shipment/controls';
import { FieldScroll } from '@/ui/shipment/FieldScroll';

/**
 * The step components take this type from here while this module imports them. With "import type"
 * that adds no import cycle at run time.
 */
export type StepProps = { page: ShipmentCheckout; state: ShipmentCheckoutState };

type Props = StepProps & { measurementCaption?: string };

/** The scrolling part of a step. */
export function CheckoutBody({ page, state, measurementCaption }: Props) {
  const { step, areItemsOpen } = state;
  const keyboard = useKeyboardSpace();
  // Step 0 lists every row, so that the selection can change. Step 1 lists the selected rows, and
  // only while they are unfolded; otherwise the list is empty and just its header and footer
  // remain.
  const shown = step === 0 ? state.rows : step === 1 && areItemsOpen ? selectedRows(state) : [];
  const { before, after } = partsOf(step, { page, state });
  // every step starts at its top
  if (step > 1) {
    // The key gives each step a new scroll view. Without it, React would keep the same one from
    // step 2 to step 3, with its old scroll position.
    return (
      <FieldScroll key={step} room={16} style={{ marginBottom: keyboard }}>
        {state.restoreFailed && <RestoreSection page={page} />}
        {before}
      </FieldScroll>
    );
  }
  // Rows are editable in step 0 alone. The header and footer are part of the list, so they scroll
  // together with the items.
  return (
    <ItemList
      key={step}
      page={page}
      rows={shown}
      isEditable={step === 0}
      measurementCaption={measurementCaption}
      header={
        <View>
          {state.restoreFailed && <RestoreSection page={page} />}
          {before}
        </View>
      }
      footer={<View style={styles.after}>{after}</View>}
    />
  );
}

/** What a step shows before and after its items. */
function partsOf(step: ShipmentCheckoutState['step'], props: StepProps): { before?: ReactElement; after?: ReactElement } {
  // There is no default, so a new step value without a case here is an error under strict type
  // checks.
  switch (step) {
    case 0:
      return { after: <ItemsNote {...props} /> };
    case 1:
      return {
        before: <ParcelCard {...props} />,
        after: (
          <>
            {props.state.areItemsOpen && <ParcelInstructions {...props} />}
            <PackagingStep {...props} />
          </>
        ),
      };
    // From here on only "before" is filled, because the form branch above doesn't draw "after".
    case 2:
      return { before: <CarrierStep {...props} /> };
    case 3:
      return { before: <InsuranceStep {...props} /> };
    case 4:
      return { before: <ReviewStep {...props} /> };
  }
}

function RestoreSection({ page }: Pick<StepProps, 'page'>) {
  const text = useTexts(TEXTS);
  return (
    <ShipmentSection>
      <ShipmentButton secondary onPress={() => void page.restoreCustoms()}>
        {text.retryDeclaration}
      </ShipmentButton>
    </ShipmentSection>
  );
}

const TEXTS = texts({ retryDeclaration: ['Retry saved declaration', '重试读取申报草稿'] });

const styles = StyleSheet.create({ after: { paddingBottom: 16 } });
