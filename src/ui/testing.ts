// For tests that open a page with `renderRouter`, which stops the clock.
import { act, fireEvent, screen } from '@testing-library/react-native';
import { AppState, type AppStateStatus } from 'react-native';

/** Lets this time pass, so that answers arrive and the page is drawn again. */
export const settle = (milliseconds = 30) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

/** Presses the first control with this name, and waits for the result. */
export async function press(name: string | RegExp, role: 'button' | 'checkbox' | 'radio' | 'tab' = 'button') {
  await fireEvent.press(screen.getAllByRole(role, { name })[0]!);
  await settle();
}

/** Call this before the page opens. Then `returnAfter` plays a customer who returns to the app after this time. */
export function watchApp() {
  const added = jest.spyOn(AppState, 'addEventListener');
  const openedAt = Date.now();
  return {
    async returnAfter(milliseconds: number): Promise<void> {
      const clock = jest.spyOn(Date, 'now').mockReturnValue(openedAt + milliseconds);
      const listeners = added.mock.calls.map(([, listener]) => listener as (state: AppStateStatus) => void);
      await act(async () => listeners.forEach((listener) => listener('active')));
      clock.mockRestore();
    },
  };
}
