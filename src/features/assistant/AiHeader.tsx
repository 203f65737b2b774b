/*
 * Draws the bar at the top of the assistant, with the way back, the title and the button for the
 * history; what the two buttons do is up to the parent. The default title also stands in while the
 * parent passes `undefined`, but an empty string would show as an empty title.
 */
import { StyleSheet, View } from 'react-native';
import { AiIcon, AiIconButton } from '@/features/assistant/AiIcon';
import { aiColors, aiFonts } from '@/features/assistant/tokens';
import { FittedText } from '@/platform/fittedText';
import { oneLineTitle } from '@/ui/brand/tokens';
import { ui } from '@/ui/commerce/styles';
import { Pressable } from '@/ui/Pressable';

type Props = { title?: string; onBack(): void; onHistory(): void };

export const AiHeader = ({ title = 'AI Shopping Assistant', onBack, onHistory }: Props) => (
  <View style={styles.bar}>
    <Pressable role="button" aria-label="Back" onPress={onBack} style={ui.iconButton}>
      <AiIcon name="back" size={24} />
    </Pressable>
    <FittedText role="heading" {...oneLineTitle} style={styles.title}>
      {title}
    </FittedText>
    <View style={styles.history}>
      <AiIconButton name="menu" label="Open history" plain size={24} onPress={onHistory} />
    </View>
  </View>
);

/**
 * The history box is 44 wide and centres its button of 34, which leaves 5 on each side.
 */
const styles = StyleSheet.create({
  bar: { height: 44, paddingHorizontal: 6, flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, ...aiFonts.semibold, fontSize: 16, lineHeight: 24, color: aiColors.ink, textAlign: 'center' },
  history: { width: 44, alignItems: 'center' },
});
