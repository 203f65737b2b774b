/*
 * Renders the whole section with a fake repository and follows the customer from a press to the
 * text on the screen. The fakes keep their data in local variables, so a command changes what the
 * next list call returns, as a backend would. The first test goes from selection to paid freight,
 * the second stops while a return is still running.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { mobileSessionStore } from '@/backend/app/session';
import type { RetailConsolidation, RetailOrderRepository } from '@/core/contracts/retail';
import { RetailFulfillmentSection } from '@/features/warehouse/retail/RetailFulfillmentSection';
import { retailItem, shipment } from '@/features/warehouse/retail/samples';

test('without a shipment checkout, the customer creates and pays a shipment on this page', async () => {
  // The queries below look for English texts and dollar formats, so the locale is set before
  // rendering.
  mobileSessionStore.setState({ locale: 'en-US' });
  const film = { id: 'film', name: 'Protective film', description: 'Against rain', unitPriceMinor: 150, currency: 'USD' };
  // 150 for packaging and 1750 for freight make 1900 minor units, which the pay button shows as
  // $19.00.
  const fees = { packagingFeeTotalMinor: 150, freightFeeTotalMinor: 1750, payableTotalMinor: 1900 };
  const due = shipment('8', { ...fees, consolidationNo: 'RC8', items: [{ orderId: 'order-1', orderItemId: '1' }] });
  // Empty until the create command adds the shipment, so no pay button can come from an earlier
  // one.
  const shipments: RetailConsolidation[] = [];
  const createRetailConsolidation = jest.fn(async () => {
    shipments.push(due);
    return due;
  });
  // Replaces the stored shipment as well as returning it, so a later reload finds the paid state
  // with its higher version too.
  const payRetailConsolidation = async () => {
    shipments[0] = { ...due, status: 'packing', trackingNo: 'VX1', version: 2 };
    return shipments[0];
  };
  // There is no resolveShippingParcels here, which is what makes the section offer packaging and
  // create the shipment itself.
  const retail = {
    listFulfillmentItems: async () => [retailItem('1', 'ready_for_consolidation')],
    listRetailConsolidations: async () => [...shipments],
    // The second service costs euros, and the test expects that it isn't offered for the selected
    // item.
    listServices: async () => [film, { ...film, id: 'other', name: 'Folie', currency: 'EUR' }],
    listOrders: async () => [],
    get: async () => ({ order: { shippingAddressJson: '{}' } }),
    createRetailConsolidation,
    payRetailConsolidation,
  } as unknown as RetailOrderRepository;

  await render(<RetailFulfillmentSection retail={retail} />);
  await fireEvent.press(await screen.findByRole('checkbox', { name: 'Add to consolidation' }));
  expect(screen.queryByText('Folie')).toBeNull();
  await fireEvent.press(screen.getByRole('checkbox', { name: 'Protective film' }));
  await fireEvent.press(screen.getByRole('button', { name: 'Create consolidation and calculate freight' }));
  expect(createRetailConsolidation).toHaveBeenCalledWith({
    orderItemIds: ['1'],
    packagingServiceIds: ['film'],
    shippingAddressJson: '{}',
  });
  // The new shipment contains item 1, so its card changes from the ready status to the reserved
  // badge.
  expect(screen.getByText('Reserved in an international shipment')).toBeOnTheScreen();

  await fireEvent.press(screen.getByRole('button', { name: 'Pay freight · $19.00' }));
  expect(await screen.findByText('VX1')).toBeOnTheScreen();
  expect(screen.getByText('Paid')).toBeOnTheScreen();
});

test('before a return, the customer reads what goes back and what is refunded, and then presses only once', async () => {
  mobileSessionStore.setState({ locale: 'en-US' });
  const bought = retailItem('1', 'storage_active', { allowedActions: ['request_return'] });
  // This promise stays pending, so the test sees the page while the command is still running.
  const requestItemReturn = jest.fn(() => new Promise(() => {}));
  const retail = {
    listFulfillmentItems: async () => [bought],
    listRetailConsolidations: async () => [],
    listServices: async () => [],
    // The refund in the note comes from these totals: 125 less the discount of 25 is 100 minor
    // units, or $1.00.
    listOrders: async () => [
      { id: 'order-1', status: 'paid', merchandiseTotalMinor: 125, discountTotalMinor: 25, items: [bought.item] },
    ],
    requestItemReturn,
  } as unknown as RetailOrderRepository;
  await render(<RetailFulfillmentSection retail={retail} />);
  expect(
    await screen.findByText(/^Return: when all 2 pieces are back, \$1\.00 \(its price less your coupon\) goes to your wallet\./),
  ).toBeOnTheScreen();
  // The title of the item is the value of the button, not part of its name. One press has to send
  // the request without a second question.
  await fireEvent.press(screen.getByRole('button', { name: 'Return to wallet', value: { text: 'Lamp' } }));
  expect(requestItemReturn).toHaveBeenCalledTimes(1);
});
