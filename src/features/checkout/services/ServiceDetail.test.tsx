/*
 * Checks when the detail of a service can be confirmed and which quantity it reports, for a
 * service that is taken once with a checkbox.
 */
import { screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';
import type { CartLine } from '@/core/contracts/cart';
import type { RetailServiceDefinition } from '@/core/contracts/retail';
import { ServiceDetail } from '@/features/checkout/services/ServiceDetail';
import { press, settle } from '@/ui/testing';

/**
 * Together with a line quantity of 1, this gives a checkbox and not a stepper, and it needs no
 * instructions.
 */
const photos: RetailServiceDefinition = {
  id: 'photos',
  code: 'PHOTOS',
  type: 'inspection',
  name: 'Photos',
  description: '',
  pricingMode: 'per_line',
  unitPriceMinor: 500,
  currency: 'USD',
  requiresQuote: false,
  refundable: false,
  metadataJson: '{}',
};
const line = { productId: 'cup', sku: 'red', title: 'Cup', imageUrl: '', unitPriceMinor: 900, quantity: 1 } as CartLine;

// The first service starts without a tick, so confirming is disabled until the press ticks it and
// gives quantity 1. The second starts ticked because it is chosen, and the press clears it, which
// gives 0.
test.each([
  ['that is neither chosen nor ticked can’t be confirmed before it is ticked', undefined, true, 1],
  ['that is chosen already can be confirmed, and without its tick it is removed', { serviceId: 'photos', quantity: 1 }, false, 0],
])('a service %s', async (_, chosen, isDisabled, quantity) => {
  const onConfirm = jest.fn();
  const opened = { visible: true, isTicked: false, lacksInstructions: false, onConfirm, onClose: () => {} };
  await renderRouter({ index: () => <ServiceDetail {...opened} line={line} service={photos} chosen={chosen} /> });
  await settle();
  expect(screen.queryAllByRole('button', { name: '确认服务', disabled: true })).toHaveLength(isDisabled ? 1 : 0);
  await press('Photos', 'checkbox');
  await press('确认服务');
  expect(onConfirm).toHaveBeenCalledWith({ serviceId: 'photos', quantity });
});
