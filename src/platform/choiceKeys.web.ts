import type { KeyboardEvent } from 'react';

const steps = new Map([
  ['ArrowDown', 1],
  ['ArrowRight', 1],
  ['ArrowUp', -1],
  ['ArrowLeft', -1],
]);

/** React Native handles only Enter. This adds the space key, and arrow keys inside a radio group or tab list. */
export const choiceKeys = {
  onKeyDown(event: KeyboardEvent<HTMLElement>) {
    const choice = event.currentTarget;
    const step = steps.get(event.key);
    if (event.key === ' ') choice.click();
    else if (step) neighbour(choice, step)?.focus();
    else return;
    event.preventDefault();
  },
};

// Moves the focus without choosing, because in many of our lists a choice closes the list.
function neighbour(choice: HTMLElement, step: number): HTMLElement | undefined {
  const group = choice.closest('[role=radiogroup], [role=tablist]');
  if (!group) return undefined;
  const role = choice.getAttribute('role');
  const choices = [...group.querySelectorAll<HTMLElement>(`[role=${role}]:not([aria-disabled=true])`)];
  return choices.at((choices.indexOf(choice) + step) % choices.length);
}
