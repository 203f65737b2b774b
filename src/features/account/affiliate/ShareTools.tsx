/*
 * Draws a row of equally wide buttons from a fixed table, each with a coloured tile and a name.
 * All of them call the same `onPress`, so a tool's key chooses its text and never what happens.
 * While `disabled` is set, the buttons ignore presses and look faded, as they do during a press.
 */
import { StyleSheet, View } from 'react-native';
import { affiliateCopy } from '@/features/account/affiliate/affiliateCopy';
import { FittedText } from '@/platform/fittedText';
import { velmoraColors, velmoraRadius } from '@/ui/brand/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon, type MaterialIconName } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';

/** The places where customers share their link. Each button copies it. */
export function ShareTools({ disabled, onPress }: { disabled: boolean; onPress(): void }) {
  // One text serves as the visible name and as the accessible one. The visible name doesn't grow
  // with the font setting of the phone, because seven columns share the width.
  const { shareTools } = useTexts(affiliateCopy);
  return (
    <View style={styles.tools}>
      {AFFILIATE_SHARE_TOOLS.map(({ key, icon, color }) => (
        <Pressable
          key={key}
          role="button"
          aria-label={shareTools[key]}
          disabled={disabled}
          onPress={onPress}
          style={({ pressed }) => [styles.tool, (pressed || disabled) && styles.faded]}
        >
          <View style={[styles.tile, { backgroundColor: color }]}>
            <MaterialIcon
              name={icon}
              size={20}
              color={color === velmoraColors.accent ? velmoraColors.ink : velmoraColors.surface}
            />
          </View>
          <FittedText allowFontScaling={false} style={styles.label}>
            {shareTools[key]}
          </FittedText>
        </Pressable>
      ))}
    </View>
  );
}

/**
 * The keys come from the English texts, so a tool without a name there doesn't compile. The
 * reverse isn't checked: a text without a tool is simply not shown.
 */
type Tool = { key: keyof (typeof affiliateCopy)['en']['shareTools']; icon: MaterialIconName; color: string };

/**
 * The order here is the order on the screen. The accent tile gets a dark icon and the others get
 * one in the surface colour, which is decided by comparing `color` with the accent token.
 */
const AFFILIATE_SHARE_TOOLS: Tool[] = [
  { key: 'copyLink', icon: 'link', color: velmoraColors.accent },
  { key: 'qrCode', icon: 'qr-code', color: velmoraColors.ink },
  { key: 'whatsapp', icon: 'chat-bubble', color: '#25D366' },
  { key: 'telegram', icon: 'send', color: '#229ED9' },
  { key: 'facebook', icon: 'facebook', color: '#1877F2' },
  { key: 'twitter', icon: 'share', color: '#000000' },
  { key: 'more', icon: 'more-horiz', color: '#D8D8D8' },
];

const styles = StyleSheet.create({
  // seven names need nearly the whole width of a small phone
  tools: { marginHorizontal: -10, flexDirection: 'row' },
  tool: { flex: 1, gap: 6, alignItems: 'center' },
  faded: { opacity: 0.4 },
  tile: { width: 36, height: 36, alignItems: 'center', justifyContent: 'center', borderRadius: velmoraRadius.xl },
  label: { alignSelf: 'stretch', fontSize: 9, lineHeight: 12, color: velmoraColors.secondary, textAlign: 'center' },
});
