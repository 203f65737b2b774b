/*
 * Drives the customs sheet through its visible labels, with a mocked `onSave`, to check when a
 * declaration is saved, refused, confirmed or left. `open` mounts the sheet and returns the mocks,
 * and the small helpers type a value or go back. Timers are faked so that `settle` can pass
 * through the autosave pause without waiting.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { AppState } from 'react-native';
import { mobileSessionStore } from '@/backend/app/session';
import type { CustomsDeclaration } from '@/features/shipment/customs/customsDeclaration';
import { ShipmentCustomsSheet } from '@/features/shipment/customs/ShipmentCustomsSheet';
import { readyItem } from '@/features/shipment/samples';
import { QuestionHost } from '@/ui/QuestionDialog';
import { press, settle } from '@/ui/testing';

beforeEach(() => {
  jest.useFakeTimers();
  // The tests find fields and buttons by their English labels.
  mobileSessionStore.setState({ locale: 'en-US' });
});
afterEach(() => jest.useRealTimers());

async function open() {
  const onSave = jest.fn<Promise<void>, [CustomsDeclaration]>(async () => {});
  const onClose = jest.fn();
  function Page() {
    const [isOpen, setIsOpen] = useState(true);
    // Closing really takes the sheet off the page, as a parent would do, so the tests also cover
    // what happens when it unmounts.
    onClose.mockImplementation(() => setIsOpen(false));
    return (
      isOpen && (
        <ShipmentCustomsSheet
          value={{ mode: 'SELF', currency: '', items: [] }}
          items={[readyItem()]}
          currency="USD"
          destination="DE"
          routeName="Air"
          itemDetails={new Map()}
          onSave={onSave}
          onClose={onClose}
        />
      )
    );
  }
  await render(
    <>
      <Page />
      <QuestionHost />
    </>,
  );
  return { onSave, onClose };
}

const type = (text: string) => fireEvent.changeText(screen.getByLabelText('Unit value 1'), text);
const goBack = () => press('Close customs declaration');

test('going back keeps what was typed, and asks only if it can’t be saved', async () => {
  const { onSave, onClose } = await open();
  await type('12,50');
  // Only the next save fails. The first attempt to leave therefore asks, and the second one, after
  // "Stay", gets through.
  onSave.mockRejectedValueOnce(new Error('The storage is full'));
  await goBack();
  expect(onClose).not.toHaveBeenCalled();
  await press('Stay');
  await settle(1000);
  await goBack();
  expect(onClose).toHaveBeenCalledTimes(1);
  // A draft keeps the comma as typed; only confirming turns it into "12.50", as the last test
  // shows.
  expect(onSave.mock.lastCall?.[0]).toMatchObject({ items: [{ unitValue: '12,50' }] });
});

test('a declaration is saved while the customer pauses, and when they leave the app', async () => {
  const listen = jest.spyOn(AppState, 'addEventListener');
  const { onSave, onClose } = await open();
  await settle(5000);
  // Opening the sheet is not an edit, so even a long wait saves nothing.
  expect(onSave).not.toHaveBeenCalled();
  await type('1');
  await type('12');
  await settle(3000);
  // Two edits in quick succession end in one save.
  expect(onSave).toHaveBeenCalledTimes(1);
  await type('125');
  // Calls the listener that was registered last, as the system would when the app goes to the
  // background, without waiting for the pause.
  listen.mock.lastCall?.[1]('background');
  await settle();
  expect(onSave).toHaveBeenCalledTimes(2);
  await goBack();
  // Nothing has changed since the last save, so leaving doesn't save again.
  expect(onSave).toHaveBeenCalledTimes(2);
  expect(onClose).toHaveBeenCalled();
});

test('a refused declaration still shows what is wrong after the message was read, and a confirmed one stays confirmed', async () => {
  const { onSave } = await open();
  await press('Confirm Declaration');
  await press('Got it');
  expect(screen.getByText('Enter a valid value.')).toBeOnTheScreen();
  await type('1,230');
  expect(screen.getByText(/can mean 1230 or 1.23/)).toBeOnTheScreen();
  await type('12,50');
  await press('Confirm Declaration');
  expect(onSave.mock.lastCall?.[0]).toMatchObject({ confirmedKey: expect.any(String), items: [{ unitValue: '12.50' }] });
});
