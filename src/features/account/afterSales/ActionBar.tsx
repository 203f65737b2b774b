/*
 * Shows two equally wide buttons side by side. The one for evidence is permanently disabled and
 * has no handler, and the other opens the consult page. The bar takes no props, so it is the same
 * for every request.
 */
import { StyleSheet, View } from 'react-native';
import { FittedText } from '@/platform/fittedText';
import { velmoraColors, velmoraRadius } from '@/ui/brand/tokens';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

/** The buttons at the bottom of a request. */
export const ActionBar = () => (
  <View style={styles.bar}>
    {/* the backend can't receive evidence yet */}
    <Pressable role="button" aria-label="Add evidence" disabled style={[styles.button, styles.plain]}>
      <MaterialIcon name="upload-file" size={18} color={velmoraColors.muted} />
      <FittedText style={[styles.label, styles.off]}>Add evidence</FittedText>
    </Pressable>
    <Pressable
      role="button"
      aria-label="Contact support"
      onPress={() => openPage('/member-center/consult')}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      <MaterialIcon name="headset-mic" size={18} color={velmoraColors.ink} />
      <FittedText style={styles.label}>Contact support</FittedText>
    </Pressable>
  </View>
);

/**
 * `plain` and `pressed` only override colours of `button`, so they must follow it in the style
 * array. In a bar 320 wide, each button gets (320 - 12) / 2 = 154, which leaves 112 for the text
 * after padding, border, icon and gap. `flexShrink` keeps a longer label inside that space.
 */
const styles = StyleSheet.create({
  bar: { gap: 12, flexDirection: 'row' },
  button: {
    flex: 1,
    minHeight: 44,
    paddingHorizontal: 8,
    gap: 6,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: velmoraColors.accent,
    borderRadius: velmoraRadius.full,
    backgroundColor: velmoraColors.accent,
  },
  plain: { borderColor: velmoraColors.borderStrong, backgroundColor: velmoraColors.surface },
  pressed: { backgroundColor: velmoraColors.accentPressed },
  label: { flexShrink: 1, fontSize: 13, fontWeight: '800', color: velmoraColors.ink },
  off: { color: velmoraColors.muted },
});
