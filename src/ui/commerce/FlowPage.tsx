/*
 * Lays out a full page around one message: header, status line, title, description, optional extra
 * content and a row of buttons. The content takes all spare height, which holds the buttons at the
 * bottom edge. The page decides nothing by itself; the caller chooses the texts and what each
 * button does. `FlowFeedback` builds its loading and failure pages on it.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { CommerceHeader } from '@/ui/commerce/CommerceHeader';
import { Action } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useFixedFooterSpace } from '@/ui/hooks/useBottomBarSpace';
import { Pressable } from '@/ui/Pressable';

/**
 * For the main button the whole object is spread into `Action`, so a field added here is passed on
 * to that component as well.
 */
type Button = { label: string; onPress?: () => void; disabled?: boolean };

/**
 * `page` is the small heading in the bar at the top, while `title` is the heading of the message
 * itself. Without `onBack`, the arrow uses the default of `BackButton`.
 */
type Props = {
  page: string;
  status: string;
  /** Shows the status in red. */
  isWarning?: boolean;
  title: string;
  description: string;
  /** For the arrow in the header. */
  onBack?: () => void;
  /**
   * Required, so there is always a main button. Without a `second` one it fills the row.
   */
  main: Button;
  /** A grey button on the left of the main one. */
  second?: Button;
  /** Shown below the description. */
  children?: ReactNode;
};

/** A page with a message and one or two buttons at the bottom. */
export function FlowPage({ page, status, isWarning = false, title, description, onBack, main, second, children }: Props) {
  // This is added to the normal padding of 16 below the buttons: if the hook gives 34, the padding
  // is 50. The inline value comes after `styles.buttons`, because it replaces the bottom part of
  // that padding.
  const bottom = useFixedFooterSpace();
  return (
    <View style={ui.page}>
      <CommerceHeader title={page} titleStyle={styles.page} onBack={onBack} />
      <View style={styles.content}>
        <Text style={[styles.status, isWarning && styles.warning]}>{status}</Text>
        <Text role="heading" style={styles.title}>
          {title}
        </Text>
        <Text style={styles.description}>{description}</Text>
        {children}
      </View>
      <View style={[styles.buttons, { paddingBottom: bottom + 16 }]}>
        {second && (
          <Pressable role="button" disabled={second.disabled} onPress={second.onPress} style={[styles.button, styles.second]}>
            <Text style={styles.secondText}>{second.label}</Text>
          </Pressable>
        )}
        <Action {...main} style={styles.button} textStyle={styles.mainText} />
      </View>
    </View>
  );
}

const { ink, muted, danger, divider } = commerceColors;

/**
 * `page` isn’t the style of a view: it goes to the header as `titleStyle` and enlarges its title
 * from 18 to 20. The basis of 0 makes the two buttons share the row equally, as neither starts
 * from the width of its text.
 */
const styles = StyleSheet.create({
  page: { fontSize: 20, lineHeight: 28 },
  content: { flex: 1, padding: 16, paddingTop: 70, gap: 16 },
  status: { ...commerceFonts.semibold, fontSize: 14, lineHeight: 20, color: muted },
  warning: { color: danger },
  title: { ...commerceFonts.semibold, fontSize: 18, lineHeight: 22, color: ink },
  description: { ...commerceFonts.regular, fontSize: 14, lineHeight: 20, color: muted },
  buttons: { padding: 16, gap: 8, flexDirection: 'row' },
  // both buttons have the same width, whatever the length of their texts
  button: { flex: 1, flexBasis: 0, minHeight: 50, borderRadius: 10 },
  second: { paddingHorizontal: 16, alignItems: 'center', justifyContent: 'center', backgroundColor: divider },
  secondText: { ...commerceFonts.regular, fontSize: 16, lineHeight: 24, color: muted, textAlign: 'center' },
  mainText: { fontSize: 16, lineHeight: 24 },
});
