/*
 * Offers a choice of assistant or of thinking mode in one card, and closes after a tap. `kind`
 * decides which list is shown, which value counts as chosen and which callback gets the new one.
 * The card keeps no state: the parent holds both values and removes the card in `onClose`.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { AiCapabilities, AiMode } from '@/core/contracts/assistant';
import { AiIcon } from '@/features/assistant/AiIcon';
import { agentOptions, AI_MODES, type AiOption } from '@/features/assistant/assistants';
import { aiColors, aiFonts, aiShadow } from '@/features/assistant/tokens';
import { Choice } from '@/ui/Choice';
import { Pressable } from '@/ui/Pressable';

export type PickerKind = 'agent' | 'mode';

type Props = {
  kind: PickerKind;
  agent: string;
  mode: AiMode;
  /**
   * May be missing, as the parent passes on whatever it has so far; `agentOptions` has to cope
   * with that.
   */
  capabilities?: AiCapabilities;
  /** The distance of the card from the bottom of the page. */
  bottom: number;
  onAgent(agent: string): void;
  onMode(mode: AiMode): void;
  onClose(): void;
};

/** The assistants, or the styles of their answers, in a card above the composer. */
export function AiPicker({ kind, agent, mode, capabilities, bottom, onAgent, onMode, onClose }: Props) {
  // The assistants depend on what the backend offers, while the modes are a fixed list in the app.
  const options = kind === 'agent' ? agentOptions(capabilities) : AI_MODES;
  const choose = ({ id }: AiOption) => {
    // Both lists share one type of option with a plain string as its id. The cast holds because in
    // this branch the option came from `AI_MODES`.
    if (kind === 'agent') onAgent(id);
    else onMode(id as AiMode);
    // Closes even when the chosen option was tapped again.
    onClose();
  };
  // The invisible button covers the page and comes before the card, so the card lies on top of it:
  // a tap beside the card closes it, and a tap on an option doesn't.
  return (
    <>
      <Pressable role="button" aria-label="Dismiss picker" onPress={onClose} style={StyleSheet.absoluteFill} />
      <View aria-modal style={[styles.card, { bottom }]}>
        <Text role="heading" style={styles.heading}>
          {kind === 'agent' ? 'AI Agent' : 'Thinking Mode'}
        </Text>
        {options.length === 0 && <Text style={styles.detail}>No assistants are currently available.</Text>}
        {options.map((option) => {
          // An id that is no longer in the list leaves every option unchosen.
          const chosen = option.id === (kind === 'agent' ? agent : mode);
          return (
            <Choice
              key={option.id}
              role="radio"
              label={option.title}
              aria-valuetext={option.detail}
              chosen={chosen}
              onPress={() => choose(option)}
              style={[styles.option, chosen && styles.chosen]}
            >
              <AiIcon name={option.id} size={kind === 'agent' ? 22 : 20} />
              <View style={styles.words}>
                <Text {...FITS} style={styles.title}>
                  {option.title}
                </Text>
                <Text {...FITS} style={styles.detail}>
                  {option.detail}
                </Text>
              </View>
              {chosen && <AiIcon name="check" size={16} />}
            </Choice>
          );
        })}
      </View>
    </>
  );
}

/** Otherwise the card would be higher than the page. */
const FITS = { maxFontSizeMultiplier: 1.5 } as const;

const { ink, muted, soft, surface } = aiColors;

/**
 * The card starts 16 from the left, in line with the composer, and shrinks below 282 on pages
 * narrower than about 313, where 90% is less. An option is at least 56 high: its lines and
 * paddings need 20 + 16 + 12 = 48, but 66 at the largest text size, so it may grow.
 */
const styles = StyleSheet.create({
  card: {
    ...aiShadow,
    position: 'absolute',
    left: 16,
    width: 282,
    maxWidth: '90%',
    padding: 8,
    borderRadius: 16,
    backgroundColor: surface,
  },
  heading: { paddingVertical: 4, paddingHorizontal: 8, ...aiFonts.semibold, fontSize: 14, lineHeight: 20, color: ink },
  option: {
    minHeight: 56,
    paddingVertical: 6,
    paddingHorizontal: 8,
    gap: 12,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 10,
  },
  chosen: { backgroundColor: soft },
  words: { flex: 1 },
  title: { ...aiFonts.medium, fontSize: 14, lineHeight: 20, color: ink },
  detail: { ...aiFonts.regular, fontSize: 12, lineHeight: 16, color: muted },
});
