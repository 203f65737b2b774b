/*
 * Lays out an icon, a labelled value and its buttons in one row that can wrap. The row keeps no
 * state: the parent does the copying and says through `copied` when the check mark replaces the
 * copy icon. The share button exists only when the parent passes a handler for it.
 */
import { StyleSheet, Text, View } from 'react-native';
import { velmoraColors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { MaterialIcon, type MaterialIconName } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';

type Props = {
  icon: MaterialIconName;
  label: string;
  /**
   * An empty string means that there is no value yet: a dash is shown, and the buttons are
   * disabled and faded.
   */
  value: string;
  copyLabel: string;
  copied: boolean;
  onCopy(): void;
  /**
   * Whoever passes this should pass both share texts too. The types don't demand it, but the
   * button takes its visible text and its accessible name from them.
   */
  onShare?(): void;
  shareLabel?: string;
  shareAccessibilityLabel?: string;
};

/** A text with buttons to copy and to share it. Without a value, they are off. */
export const ReferralRow = ({ icon, label, value, copyLabel, copied, onCopy, onShare, ...share }: Props) => {
  const isEmpty = value === '';
  return (
    <View style={styles.row}>
      <MaterialIcon name={icon} size={22} color={velmoraColors.ink} />
      <View style={styles.words}>
        <Text style={styles.label}>{label}</Text>
        <Text numberOfLines={1} style={styles.value}>
          {value || '—'}
        </Text>
      </View>
      <Pressable
        role="button"
        aria-label={copyLabel}
        disabled={isEmpty}
        onPress={onCopy}
        style={[styles.copy, isEmpty && styles.off]}
      >
        <MaterialIcon
          name={copied ? 'check' : 'content-copy'}
          size={20}
          color={copied ? velmoraColors.success : velmoraColors.secondary}
        />
      </Pressable>
      {onShare && (
        <Pressable
          role="button"
          aria-label={share.shareAccessibilityLabel}
          disabled={isEmpty}
          onPress={onShare}
          style={({ pressed }) => [styles.share, pressed && styles.pressed, isEmpty && styles.off]}
        >
          <Text maxFontSizeMultiplier={1.3} style={styles.shareText}>
            {share.shareLabel}
          </Text>
        </Pressable>
      )}
    </View>
  );
};

/**
 * `words` can shrink to 35% of the row, for example 105 of 300, before the share button wraps. Its
 * automatic left margin then keeps it at the right edge of the new line.
 */
const styles = StyleSheet.create({
  row: { minHeight: 48, columnGap: 10, flexDirection: 'row', flexWrap: 'wrap', alignContent: 'center', alignItems: 'center' },
  // in large text, the button to share moves below
  words: { flex: 1, minWidth: '35%' },
  label: { fontSize: 12, lineHeight: 17, color: velmoraColors.secondary },
  value: { ...velmoraTypography.body, fontWeight: '800', color: velmoraColors.ink },
  copy: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center' },
  off: { opacity: 0.4 },
  share: {
    minHeight: 36,
    marginLeft: 'auto',
    paddingHorizontal: 14,
    justifyContent: 'center',
    borderRadius: velmoraRadius.full,
    backgroundColor: velmoraColors.accent,
  },
  pressed: { backgroundColor: velmoraColors.accentPressed },
  shareText: { fontSize: 12, fontWeight: '800', color: velmoraColors.ink },
});
