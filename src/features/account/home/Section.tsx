/*
 * Frames a block of the account page with a heading, an optional link and the content below.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { accountColors, accountFonts } from '@/features/account/tokens';

export const Section = ({ title, link, children }: { title: string; link?: ReactNode; children: ReactNode }) => (
  <View style={styles.section}>
    <View style={styles.head}>
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      {link}
    </View>
    {children}
  </View>
);

/**
 * `flex: 1` makes the title take the free width, which pushes the link to the right edge. The
 * minimum height keeps the heading row equally tall when there is no link.
 */
const styles = StyleSheet.create({
  section: { paddingVertical: 8, paddingHorizontal: 16, backgroundColor: accountColors.surface },
  head: { minHeight: 40, gap: 8, flexDirection: 'row', alignItems: 'center' },
  title: { ...accountFonts.semibold, flex: 1, fontSize: 16, lineHeight: 22, color: accountColors.ink },
});
