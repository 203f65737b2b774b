import { useState } from 'react';
import { Pressable, Text } from 'react-native';

/** The smallest possible app: one text that changes when it is pressed. */
export default function Page() {
  const [pressed, setPressed] = useState(false);
  return (
    <Pressable role="button" aria-label={pressed ? 'Pressed' : 'Press'} onPress={() => setPressed(true)}>
      <Text>{pressed ? 'Pressed' : 'Empty'}</Text>
    </Pressable>
  );
}
