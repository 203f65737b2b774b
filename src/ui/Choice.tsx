/*
 * Turns a role and a chosen state into the matching accessibility props of one `Pressable`, and
 * hands the same state to children given as a function.
 */
import type { ReactNode } from 'react';
import type { PressableProps } from 'react-native';
import { choiceKeys } from '@/platform/choiceKeys';
import { Pressable } from '@/ui/Pressable';

type State = { chosen: boolean | 'mixed'; pressed: boolean; disabled: boolean };

type Props = Omit<PressableProps, 'children' | 'disabled' | 'onPress' | 'role'> & {
  role: 'radio' | 'checkbox' | 'switch' | 'tab';
  label: string;
  chosen: State['chosen'];
  disabled?: boolean;
  onPress(): void;
  children: ReactNode | ((state: State) => ReactNode);
};

/** One option, for touch, keyboard and screen reader. Its children decide how it looks. */
export function Choice({ role, label, chosen, disabled = false, children, ...pressable }: Props) {
  // A tab is selected rather than checked, and `mixed` counts as not selected.
  const announced = role === 'tab' ? { 'aria-selected': chosen === true } : { 'aria-checked': chosen };
  // Order matters: the caller's props can replace those of `choiceKeys`, but not the role, label
  // or state. `onPress` arrives through `pressable`.
  return (
    <Pressable {...choiceKeys} {...pressable} {...announced} role={role} aria-label={label} disabled={disabled}>
      {typeof children === 'function' ? ({ pressed }) => children({ chosen, pressed, disabled }) : children}
    </Pressable>
  );
}
