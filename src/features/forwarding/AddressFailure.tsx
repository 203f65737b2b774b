/*
 * Shows a fixed error message with a button under it, and leaves the loading to the caller's
 * onRetry.
 */
import { StyleSheet, Text, View } from 'react-native';
import { textStyles } from '@/ui/brand/textStyles';
import { VelmoraFormError } from '@/ui/brand/controls';
import { Pressable } from '@/ui/Pressable';

/** In place of the warehouse's address. */
export const AddressFailure = ({ onRetry }: { onRetry(): void }) => (
  <View>
    <VelmoraFormError>The address could not be loaded.</VelmoraFormError>
    <Pressable role="button" aria-label="Try again" onPress={onRetry} style={styles.retry}>
      <Text style={textStyles.strong}>Try again</Text>
    </Pressable>
  </View>
);

/**
 * The height keeps the short text easy to press, and flex-start keeps the button from stretching
 * across the card.
 */
const styles = StyleSheet.create({ retry: { minHeight: 44, alignSelf: 'flex-start', justifyContent: 'center' } });
