/*
 * Draws a centred panel with a title, an optional description and one button. It keeps no state:
 * the caller chooses the texts and what the button does.
 */
import { StyleSheet, Text, View } from 'react-native';
import { VelmoraButton } from '@/ui/brand/controls';
import { velmoraColors, velmoraRadius, velmoraSpacing } from '@/ui/brand/tokens';

/**
 * `action` is the label of the button. `onPress` is called without the press event, so a function
 * with optional parameters does not get the event as its first one.
 */
type Props = { title: string; description?: string; action: string; onPress(): void };

/** Shown instead of the products if there are none or they could not be loaded. */
export function CatalogFeedback({ title, description, action, onPress }: Props) {
  // The polite live region lets a screen reader announce the panel without interrupting what it is
  // reading.
  return (
    <View aria-live="polite" style={styles.panel}>
      <Text style={styles.title}>{title}</Text>
      {description && <Text style={styles.description}>{description}</Text>}
      <VelmoraButton onPress={() => onPress()}>{action}</VelmoraButton>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: {
    minHeight: 192,
    padding: velmoraSpacing[6],
    gap: velmoraSpacing[3],
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: velmoraColors.border,
    borderRadius: velmoraRadius.card,
    backgroundColor: velmoraColors.surface,
  },
  title: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: velmoraColors.ink, textAlign: 'center' },
  description: { fontSize: 13, lineHeight: 19, color: velmoraColors.secondary, textAlign: 'center' },
});
