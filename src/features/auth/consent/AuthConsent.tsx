/*
 * Draws the consent row, either as a coloured banner that can have a dismiss button or as a plain
 * line. It keeps no state: `accepted` comes from the parent, and presses go back through the
 * callbacks. Pressing an empty box does not tick it but calls `onOpen`, as the links do. The box
 * changes only when the parent passes a new `accepted`.
 */
import { StyleSheet, Text, View } from 'react-native';
import { AuthIcon } from '@/features/auth/kit/controls';
import { authStyles } from '@/features/auth/kit/styles';
import { authColors, authFonts } from '@/features/auth/tokens';
import { authAssets } from '@/ui/assets/auth';
import { Choice } from '@/ui/Choice';
import { Pressable } from '@/ui/Pressable';

type Props = {
  accepted: boolean;
  /**
   * Called here only with `false`, when a ticked box is pressed.
   */
  onChange: (accepted: boolean) => void;
  onOpen: () => void;
  /**
   * Has an effect only in the banner. The compact line shows no dismiss button, even if this is
   * given.
   */
  onDismiss?: () => void;
  /** Shows a plain line, not the yellow reminder. */
  compact?: boolean;
};

/** The customer can withdraw consent here, but can give it only where the texts are shown. */
export function AuthConsent({ accepted, onChange, onOpen, onDismiss, compact = false }: Props) {
  // Returns an element, so that it can be called in the middle of a sentence. Whatever the text
  // says, a press calls the same `onOpen`.
  const link = (text: string) => (
    <Text role="link" onPress={onOpen} style={compact ? styles.compactLink : styles.link}>
      {text}
    </Text>
  );
  return (
    <View style={[styles.row, compact ? styles.compact : styles.banner]}>
      <Choice
        role="checkbox"
        label="Accept Velmora agreements and privacy policy"
        chosen={accepted}
        hitSlop={10}
        onPress={() => (accepted ? onChange(false) : onOpen())}
      >
        {accepted ? (
          <AuthIcon source={compact ? authAssets.compactChecked : authAssets.checked} width={20} />
        ) : (
          <View style={styles.box} />
        )}
      </Choice>
      {compact ? (
        <Text style={[authStyles.caption, authStyles.flex]}>
          By continuing, you agree to our {link('Terms of Service')}, {link('Privacy Policy')}, among all other Legal and
          Procurement Policy.
        </Text>
      ) : (
        // With larger text, the banner would cover the field that the customer has to fill in.
        <Text maxFontSizeMultiplier={1.3} style={[authStyles.caption, authStyles.flex, styles.sentence]}>
          I agree to Velmora’s {link('Terms of Service')}, {link('Privacy Policy')} and other{' '}
          {link('Legal and Procurement Policies.')}
        </Text>
      )}
      {!compact && onDismiss && (
        <Pressable role="button" aria-label="Dismiss agreement reminder" hitSlop={10} onPress={onDismiss} style={styles.dismiss}>
          <AuthIcon source={authAssets.dismiss} width={12} />
        </Pressable>
      )}
    </View>
  );
}

/**
 * The empty box is 20 wide, like the ticked icon, so the sentence does not move when `accepted`
 * changes. The dismiss button sticks out 8 above the banner and 6 to its right, so a parent that
 * clips its content would cut it.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 16 },
  banner: {
    minHeight: 48,
    paddingHorizontal: 16,
    paddingVertical: 8,
    alignItems: 'center',
    borderRadius: 6,
    backgroundColor: '#FFDB33',
  },
  compact: { minHeight: 40, alignItems: 'flex-start', backgroundColor: authColors.surface },
  box: { width: 20, height: 20, borderWidth: 1.5, borderColor: authColors.ink, borderRadius: 3 },
  sentence: { color: authColors.ink },
  link: { ...authFonts.semibold },
  compactLink: { color: authColors.ink, textDecorationLine: 'underline' },
  dismiss: {
    position: 'absolute',
    top: -8,
    right: -6,
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: '#333333',
  },
});
