/*
 * Draws the lower part of a designed state: its facts, numbered details and notice, and below them
 * its buttons. Both exported components take the whole state and pick out what they need, so the
 * page and the sheet can share them and differ in a flag alone. Pressing a button hands its href
 * to openPage; nothing is kept here between renders.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { StateAction, VelmoraStatePage } from '@/features/states/statePages';
import { toneColor } from '@/features/states/tones';
import { velmoraColors, velmoraRadius } from '@/ui/brand/tokens';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

/**
 * The blocks appear in a fixed order: facts, details, notice. A fact without a tone gets the
 * neutral colour. Labels and detail texts serve as React keys, so they have to differ within their
 * list.
 */
export function StateDetails({ state, compact = false }: { state: VelmoraStatePage; compact?: boolean }) {
  const { facts, details, notice } = state;
  // An empty View would still count as a child in the parent's column and add a second gap of 12
  // between its neighbours.
  if (!facts && !details && !notice) return null;
  return (
    <View style={[styles.blocks, compact && styles.compact]}>
      {facts && (
        <View style={styles.card}>
          {facts.map(({ label, value, tone = 'neutral' }) => (
            <View key={label} style={styles.fact}>
              <Text style={styles.label}>{label}</Text>
              <Text style={[styles.value, { color: toneColor(tone) }]}>{value}</Text>
            </View>
          ))}
        </View>
      )}
      {details && (
        <View style={styles.card}>
          {details.map((detail, index) => (
            <View key={detail} style={styles.detail}>
              <Text allowFontScaling={false} style={styles.number}>
                {index + 1}
              </Text>
              <Text style={styles.text}>{detail}</Text>
            </View>
          ))}
        </View>
      )}
      {notice && (
        <View style={styles.notice}>
          <MaterialIcon name="info-outline" size={18} color={velmoraColors.warning} />
          <Text style={styles.text}>{notice}</Text>
        </View>
      )}
    </View>
  );
}

/**
 * The primary action comes first and the secondary ones follow in their given order, or none if
 * the state lists none. Their labels are the keys and must differ. With horizontal, the buttons
 * share a row, grow into its spare width and wrap when it is too narrow.
 */
export const StateActions = ({ state, horizontal = false }: { state: VelmoraStatePage; horizontal?: boolean }) => (
  <View style={[styles.actions, horizontal && styles.row]}>
    <ActionButton action={state.primaryAction} primary grows={horizontal} />
    {state.secondaryActions?.map((action) => (
      <ActionButton key={action.label} action={action} grows={horizontal} />
    ))}
  </View>
);

type ButtonProps = { action: StateAction; primary?: boolean; grows: boolean };

/**
 * Later entries of the style array win, so primary replaces the surface and border colours of the
 * base style, and the pressed opacity is laid over either look.
 */
const ActionButton = ({ action: { label, href }, primary = false, grows }: ButtonProps) => (
  <Pressable
    role="button"
    aria-label={label}
    onPress={() => openPage(href)}
    style={({ pressed }) => [styles.action, primary && styles.primary, grows && styles.grows, pressed && styles.pressed]}
  >
    <Text style={styles.actionText}>{label}</Text>
  </Pressable>
);

/**
 * Has to stand before the styles, which read these colours as soon as the module loads. The
 * components above can use both because they run later, when they are rendered.
 */
const { accent, accentSoft, border, borderStrong, ink, secondary, surface, warningSoft } = velmoraColors;

/**
 * The number is a disc: its width and line height are 22 and its radius is half of that, 11. Its
 * text is exempt from font scaling in the component, since larger digits would no longer fit the
 * fixed circle.
 */
const styles = StyleSheet.create({
  blocks: { gap: 12 },
  compact: { marginTop: 4 },
  card: {
    paddingVertical: 6,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: border,
    borderRadius: velmoraRadius.card,
    backgroundColor: surface,
  },
  fact: { minHeight: 40, gap: 12, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  label: { flexShrink: 1, fontSize: 13, lineHeight: 18, color: secondary },
  value: { flexShrink: 1, fontSize: 14, lineHeight: 19, fontWeight: '700', textAlign: 'right' },
  detail: { minHeight: 40, gap: 10, flexDirection: 'row', alignItems: 'center' },
  number: {
    width: 22,
    borderRadius: 11,
    overflow: 'hidden',
    fontSize: 12,
    lineHeight: 22,
    fontWeight: '800',
    color: ink,
    textAlign: 'center',
    backgroundColor: accentSoft,
  },
  text: { flex: 1, fontSize: 13, lineHeight: 19, color: ink },
  notice: {
    padding: 12,
    gap: 10,
    flexDirection: 'row',
    borderWidth: 1,
    borderColor: '#FDE68A',
    borderRadius: velmoraRadius.lg,
    backgroundColor: warningSoft,
  },
  actions: { gap: 8 },
  row: { flexDirection: 'row', flexWrap: 'wrap' },
  action: {
    minHeight: 48,
    paddingHorizontal: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: borderStrong,
    borderRadius: velmoraRadius.full,
    backgroundColor: surface,
  },
  primary: { borderColor: accent, backgroundColor: accent },
  grows: { flexGrow: 1 },
  pressed: { opacity: 0.72 },
  actionText: { fontSize: 14, lineHeight: 19, fontWeight: '800', color: ink, textAlign: 'center' },
});
