/*
 * Draws a row with a back button, a title and an empty box. The box has the same style as the
 * button, so the title between them is centred on the whole row and not just on the space that the
 * button leaves. The button has an icon and no text, so its name for screen readers comes from
 * TEXTS.
 */
import { StyleSheet, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { AccountIcon } from '@/features/account/kit';
import { accountColors, accountFonts } from '@/features/account/tokens';
import { FittedText } from '@/platform/fittedText';
import { oneLineTitle } from '@/ui/brand/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { goBack } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

/** The header of the small pages that "Me" opens. */
export function EntryHeader({ title }: { title: string }) {
  const text = useTexts(TEXTS);
  return (
    <View style={styles.row}>
      <Pressable role="button" aria-label={text.back} onPress={goBack} style={styles.back}>
        <View style={styles.toLeft}>
          <AccountIcon name="chevron" />
        </View>
      </Pressable>
      <FittedText role="heading" {...oneLineTitle} style={styles.title}>
        {title}
      </FittedText>
      <View style={styles.back} />
    </View>
  );
}

const TEXTS = texts({ back: ['Back', '返回'] });

/**
 * The negative margin moves the icon, which sits in the middle of a 44-point box, closer to the
 * edge.
 */
const styles = StyleSheet.create({
  row: { marginHorizontal: -12, flexDirection: 'row', alignItems: 'center' },
  back: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  toLeft: { transform: [{ rotate: '180deg' }] },
  title: { ...accountFonts.semibold, flex: 1, fontSize: 17, lineHeight: 24, color: accountColors.ink, textAlign: 'center' },
});
