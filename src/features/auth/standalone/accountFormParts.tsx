/*
 * Holds the pieces that the registration and reset pages share, so that both look alike and lead
 * to the same sign-in page. They keep no state: the pages pass in texts and results, and `Outcome`
 * alone decides itself where its button goes.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { VelmoraButton } from '@/ui/brand/controls';
import { velmoraColors, velmoraRadius, velmoraSpacing, velmoraTypography } from '@/ui/brand/tokens';
import { MaterialIcon, type MaterialIconName } from '@/ui/MaterialIcon';
import { leaveTo } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

/**
 * Takes no parameter, so it can be used directly as a press handler without the press event
 * reaching `leaveTo`.
 */
export const toSignIn = () => leaveTo('/login');

/**
 * The children are put inside one `Text`, so they should be text; a "\n" in them starts a new
 * line. Only the title has the heading role.
 */
export const Heading = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.centred}>
    <Text role="heading" style={styles.heading}>
      {title}
    </Text>
    <Text style={styles.text}>{children}</Text>
  </View>
);

/**
 * `action` is just the button's label. The press goes to the sign-in page whatever the label says.
 */
type OutcomeProps = { icon: MaterialIconName; title: string; text: string; action: string };

/** Replaces the form after it was sent. */
export const Outcome = ({ icon, title, text, action }: OutcomeProps) => (
  <View style={styles.outcome}>
    <View style={styles.centred}>
      <MaterialIcon name={icon} size={44} color={velmoraColors.success} />
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      <Text style={styles.text}>{text}</Text>
    </View>
    <VelmoraButton onPress={toSignIn}>{action}</VelmoraButton>
  </View>
);

/**
 * The icon is the same in both cases; only the colours of icon and label show whether the
 * requirement is met.
 */
export const PasswordRequirement = ({ label, ok }: { label: string; ok: boolean }) => (
  <View style={styles.requirement}>
    <MaterialIcon name="check-circle-outline" size={15} color={ok ? velmoraColors.success : velmoraColors.borderStrong} />
    <Text style={[styles.small, ok && styles.met]}>{label}</Text>
  </View>
);

/**
 * The label is short and has no padding, so `hitSlop` widens the area that reacts to a tap by 10
 * on each side.
 */
export const AuthFooter = ({ action, copy, onPress }: { action: string; copy: string; onPress: () => void }) => (
  <View style={styles.footer}>
    <Text style={styles.text}>{copy}</Text>
    <Pressable role="button" aria-label={action} hitSlop={10} onPress={onPress}>
      <Text style={styles.action}>{action}</Text>
    </Pressable>
  </View>
);

/**
 * `requirement` takes half the width, which gives two per line only if the parent is a row that
 * wraps. Weights stand after the spread typography because the later value wins.
 */
const styles = StyleSheet.create({
  centred: { gap: velmoraSpacing[2], alignItems: 'center' },
  heading: { ...velmoraTypography.heading, color: velmoraColors.ink, textAlign: 'center' },
  title: { ...velmoraTypography.title, color: velmoraColors.ink, textAlign: 'center' },
  text: { ...velmoraTypography.body, color: velmoraColors.secondary, textAlign: 'center' },
  outcome: {
    padding: velmoraSpacing[5],
    gap: velmoraSpacing[5],
    borderWidth: 1,
    borderColor: velmoraColors.border,
    borderRadius: velmoraRadius.card,
    backgroundColor: velmoraColors.surface,
  },
  requirement: { width: '50%', gap: 6, flexDirection: 'row', alignItems: 'center' },
  small: { ...velmoraTypography.label, flex: 1, fontWeight: '400', color: velmoraColors.muted },
  met: { color: velmoraColors.secondary },
  footer: { gap: 6, flexDirection: 'row', justifyContent: 'center' },
  action: { ...velmoraTypography.body, fontWeight: '800', color: velmoraColors.ink },
});
