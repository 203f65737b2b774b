/*
 * Renders the dock with several combinations of props and compares its texts, in order, with the
 * expected list. A second check makes sure that only an error has the alert role.
 */
import { render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { mobileSessionStore } from '@/backend/app/session';
import { ShipmentDock } from '@/ui/shipment/ShipmentDock';

// The expected labels are the English ones, so the locale is fixed before each case.
beforeEach(() => mobileSessionStore.setState({ locale: 'en-US' }));

const total = { showTotal: true, amount: 'US$1.00' };

test.each([
  [{ showTotal: true }, ['Total Due', '—', 'Confirmed with your route', 'Pay']],
  [total, ['Total Due', 'US$1.00', 'Estimated shipment charges', 'Pay']],
  [{ ...total, caption: 'With insurance', label: 'Supplement' }, ['Supplement', 'US$1.00', 'With insurance', 'Pay']],
  [{ ...total, caption: 'With insurance', error: 'Too late' }, ['Total Due', 'US$1.00', 'Too late', 'Pay']],
  [{ amount: 'US$1.00', error: 'Too late' }, ['Too late', 'Pay']],
])('the dock with %j says %j', async (props, texts) => {
  await render(
    <ShipmentDock {...props}>
      <Text>Pay</Text>
    </ShipmentDock>,
  );
  // The pattern matches a text with at least one character, so a missing, extra or reordered text
  // fails the case.
  expect(screen.getAllByText(/./).map((text) => text.props.children)).toEqual(texts);
  expect(screen.queryAllByRole('alert').map((text) => text.props.children)).toEqual('error' in props ? ['Too late'] : []);
});
