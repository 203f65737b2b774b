/*
 * Draws the top row of the history page: a back button, a two-line heading and an optional clear
 * button. It holds no state and asks for no confirmation itself; a press on the clear button goes
 * straight to the caller's `onClear`.
 */
import { StyleSheet, Text, View } from 'react-native';
import { velmoraColors, velmoraTypography } from '@/ui/brand/tokens';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

/** Without `onClear`, there is nothing to clear. */
export const HistoryHead = ({ onClear }: { onClear?(): void }) => (
  <View style={styles.row}>
    <Pressable role="button" aria-label="Back to account" onPress={() => openPage('/account')} style={styles.back}>
      <MaterialIcon name="arrow-back" size={24} color={velmoraColors.ink} />
    </Pressable>
    <Text role="heading" style={styles.title}>
      {'Browsing\nHistory'}
    </Text>
    {onClear && (
      <Pressable role="button" aria-label="Clear history" hitSlop={6} onPress={onClear} style={styles.clear}>
        <MaterialIcon name="delete-outline" size={20} color={velmoraColors.secondary} />
        <Text style={styles.clearText}>{'Clear\nhistory'}</Text>
      </Pressable>
    )}
  </View>
);

/**
 * The title asks for at least 60% of the width and the row may wrap, so on a narrow screen the
 * clear button drops to a second line, where its auto margin keeps it at the right. The 24-point
 * arrow has 10 points of space on each side in its 44-point button, and `marginLeft: -10` takes
 * that back.
 */
const styles = StyleSheet.create({
  row: { gap: 4, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  back: { width: 44, height: 44, marginLeft: -10, alignItems: 'center', justifyContent: 'center' },
  title: { ...velmoraTypography.heading, flex: 1, minWidth: '60%', color: velmoraColors.ink },
  clear: { minHeight: 44, marginLeft: 'auto', gap: 6, flexDirection: 'row', alignItems: 'center' },
  clearText: { ...velmoraTypography.label, color: velmoraColors.secondary },
});
