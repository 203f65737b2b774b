/*
 * Renders one fixed text and reads neither state nor parameters.
 */
import { Text } from 'react-native';

export default function Route() {
  return <Text>Velmora</Text>;
}
