/*
 * Draws a reply as one text element per paragraph, with a nested text for each span, so bold words
 * flow and wrap with the words around them. The marks are read by readReply; this part only picks
 * styles and the heading role.
 */
import { StyleSheet, Text, View } from 'react-native';
import { readReply } from '@/features/assistant/messages/replyText';
import { aiColors, aiFonts } from '@/features/assistant/tokens';

/** The text of a reply, with its headings and bold words. */
export const AiReplyText = ({ value }: { value: string }) => (
  <View style={styles.paragraphs}>
    {readReply(value).map(({ isHeading, spans }, index) => (
      <Text key={index} selectable role={isHeading ? 'heading' : undefined} style={isHeading ? styles.heading : styles.body}>
        {spans.map((span, place) => (
          <Text key={place} style={span.isBold && styles.bold}>
            {span.text}
          </Text>
        ))}
      </Text>
    ))}
  </View>
);

/**
 * Bold sets nothing but the font, so a bold span takes its size and colour from the heading or
 * body around it.
 */
const styles = StyleSheet.create({
  paragraphs: { gap: 12 },
  heading: { ...aiFonts.semibold, fontSize: 17, lineHeight: 24, color: aiColors.ink },
  body: { ...aiFonts.regular, fontSize: 15, lineHeight: 22, color: aiColors.ink },
  bold: { ...aiFonts.semibold },
});
