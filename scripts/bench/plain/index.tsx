import { useState } from 'react';
import { Pressable, Text } from 'react-native';

/** The least that an app can show: one text that answers a press. */
export default function Page() {
  const [pressed, setPressed] = useState(false);
  return (
    <Pressable role="button" aria-label={pressed ? 'Pressed' : 'Press'} onPress={() => setPressed(true)}>
      <Text>{pressed ? 'Pressed' : 'Empty'}</Text>
    </Pressable>
  );
}
