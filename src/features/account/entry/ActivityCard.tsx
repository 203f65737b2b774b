/*
 * Draws a card that opens a path when it is pressed, with the caller's content above a line that
 * offers the details. The card knows nothing of what it shows: callers pass the children and can
 * style them with activityText, so that different lists look alike. The whole card is the button,
 * and the details line is plain text inside it.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';
import { texts } from '@/core/rules/texts';
import { accountColors, accountFonts } from '@/features/account/tokens';
import { velmoraRadius } from '@/ui/brand/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { openPage, type Path } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

/** A followed store, or a review of the customer. */
export function ActivityCard({ path, children }: { path: Path; children: ReactNode }) {
  const text = useTexts(TEXTS);
  return (
    <Pressable
      role="button"
      onPress={() => openPage(path)}
      style={({ pressed }) => [styles.card, pressed && { backgroundColor: accountColors.surfacePressed }]}
    >
      {children}
      <Text style={styles.link}>{text.details}</Text>
    </Pressable>
  );
}

const TEXTS = texts({ details: ['View details ›', '查看详情 ›'] });

/**
 * Exported because the children are written by the callers, who can't reach the private styles
 * below.
 */
export const activityText = StyleSheet.create({
  title: { ...accountFonts.semibold, fontSize: 15, lineHeight: 22, color: accountColors.ink },
  body: { ...accountFonts.regular, fontSize: 14, lineHeight: 21, color: accountColors.ink },
  muted: { ...accountFonts.regular, fontSize: 12, lineHeight: 18, color: accountColors.muted },
});

const styles = StyleSheet.create({
  card: {
    padding: 14,
    gap: 4,
    borderWidth: 1,
    borderColor: accountColors.border,
    borderRadius: velmoraRadius.card,
    backgroundColor: accountColors.surface,
  },
  link: { ...accountFonts.medium, marginTop: 4, fontSize: 13, lineHeight: 19, color: accountColors.ink },
});
