import { useImperativeHandle } from 'react';
import type { SwipeableMethods, SwipeableProps } from 'react-native-gesture-handler/ReanimatedSwipeable';
import type { SharedValue } from 'react-native-reanimated';

const methods: SwipeableMethods = { close() {}, openLeft() {}, openRight() {}, reset() {} };
const open = { value: 1, get: () => 1 } as SharedValue<number>;

/** Rows have no width in tests and can't be swiped, so their actions are always visible. */
export default function Swipeable({ ref, children, renderLeftActions, renderRightActions }: SwipeableProps) {
  useImperativeHandle(ref, () => methods);
  return (
    <>
      {renderLeftActions?.(open, open, methods)}
      {children}
      {renderRightActions?.(open, open, methods)}
    </>
  );
}
