// For tests that open a page with `renderRouter`, which stops the clock.
import { act, fireEvent, screen } from '@testing-library/react-native';

/** Lets this time pass, so that answers arrive and the page is drawn again. */
export const settle = (milliseconds = 30) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

/** Presses the first control with this name, and waits for the result. */
export async function press(name: string | RegExp, role: 'button' | 'checkbox' | 'radio' | 'tab' = 'button') {
  await fireEvent.press(screen.getAllByRole(role, { name })[0]!);
  await settle();
}
