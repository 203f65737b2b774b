/*
 * Renders a row with a back button, a title and, unless `help` is false, a button that opens the
 * help center. Without help, an empty slot of the same width takes its place, so the title stays
 * in the middle.
 */
import { StyleSheet, View } from 'react-native';
import { FittedText } from '@/platform/fittedText';
import { oneLineTitle, velmoraColors } from '@/ui/brand/tokens';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { goBack, openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

/** The header of a page that was opened from another page. It is as wide as the window. */
export function VelmoraSubHeader({ title = 'Velmora', help = true }) {
  return (
    <View style={styles.row}>
      <Pressable role="button" aria-label="Back" hitSlop={8} onPress={goBack} style={styles.slot}>
        <MaterialIcon name="arrow-back" size={22} color={velmoraColors.ink} />
      </Pressable>
      <FittedText role="heading" {...oneLineTitle} style={styles.title}>
        {title}
      </FittedText>
      {help ? (
        <Pressable
          role="button"
          aria-label="Help center"
          hitSlop={8}
          onPress={() => openPage('/help-center')}
          style={styles.slot}
        >
          <MaterialIcon name="help-outline" size={21} color={velmoraColors.ink} />
        </Pressable>
      ) : (
        <View style={styles.slot} />
      )}
    </View>
  );
}

/**
 * The margin of -16 cancels a side padding of 16 in the parent, which is how the row reaches the
 * window's edges. In a parent with another padding it would stop short or stick out. Both slots
 * must keep the same width, or the title moves off centre.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 48,
    marginHorizontal: -16,
    paddingHorizontal: 8,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1,
    borderBottomColor: velmoraColors.border,
  },
  slot: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  title: { flex: 1, fontSize: 16, fontWeight: '800', color: velmoraColors.ink, textAlign: 'center' },
});
