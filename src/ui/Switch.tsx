import { StyleSheet, View } from 'react-native';
import { velmoraColors } from '@/ui/brand/tokens';
import { Choice } from '@/ui/Choice';

type Props = { label: string; on: boolean; disabled?: boolean; onChange(on: boolean): void };

/** Switches something on or off at once. The system's own switch looks different on every phone. */
export const Switch = ({ label, on, disabled = false, onChange }: Props) => (
  <Choice role="switch" label={label} chosen={on} disabled={disabled} hitSlop={12} onPress={() => onChange(!on)}>
    <SwitchTrack on={on} disabled={disabled} />
  </Choice>
);

/** Only the drawing, for a row that is a switch as a whole. */
export const SwitchTrack = ({ on, disabled = false }: Pick<Props, 'on' | 'disabled'>) => (
  <View style={[styles.track, on && styles.on, disabled && styles.disabled]}>
    <View style={styles.knob} />
  </View>
);

const styles = StyleSheet.create({
  track: {
    width: 36,
    height: 20,
    padding: 2,
    alignItems: 'flex-start',
    borderRadius: 10,
    backgroundColor: velmoraColors.borderStrong,
  },
  on: { alignItems: 'flex-end', backgroundColor: velmoraColors.accent },
  disabled: { opacity: 0.5 },
  knob: { width: 16, height: 16, borderRadius: 8, backgroundColor: velmoraColors.surface },
});
