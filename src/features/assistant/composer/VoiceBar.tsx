/*
 * Shows the controls of voice input: cancel, a row of bars for the loudness, and a button that
 * confirms. It draws what the voice store holds and calls the voice, which decides by its phase
 * whether confirming ends the recording or sends the text.
 */
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { AiIcon, AiIconButton } from '@/features/assistant/AiIcon';
import { LEVELS, type Voice } from '@/features/assistant/composer/voice';
import { aiColors } from '@/features/assistant/tokens';
import { Pressable } from '@/ui/Pressable';

type Props = { voice: Voice; disabled: boolean };

/** Replaces the buttons of the composer while the customer speaks. */
export function VoiceBar({ voice, disabled }: Props) {
  const { phase, levels } = useStore(voice.store);
  const isRecording = phase === 'recording';
  // Cancel has no such condition, as it is the way back to typing even while a transcript is
  // awaited or a message is being sent.
  const isOff = disabled || phase === 'transcribing' || phase === 'sent';
  return (
    <View style={styles.bar}>
      <AiIconButton name="voiceClose" label="Cancel voice input" onPress={voice.cancel} />
      <View role="img" aria-label={isRecording ? 'Recording audio' : 'Voice input'} style={styles.wave}>
        {Array.from({ length: LEVELS }, (_, index) => (
          <View key={index} style={[styles.level, { height: isRecording ? Math.max(3, (levels[index] ?? 0) * 24) : 3 }]} />
        ))}
      </View>
      <Pressable
        role="button"
        aria-label={isRecording ? 'Finish recording' : 'Send voice transcript'}
        disabled={isOff}
        hitSlop={5}
        onPress={() => void voice.confirm()}
        style={isOff && styles.disabled}
      >
        <AiIcon name={isRecording ? 'voiceSend' : 'send'} size={34} />
      </Pressable>
    </View>
  );
}

/**
 * The height of the wave equals the factor for the levels: 0.5 gives a bar of 12 and 1 fills the
 * 24. Levels under 0.125 stay at the minimum of 3.
 */
const styles = StyleSheet.create({
  bar: { gap: 12, flexDirection: 'row', alignItems: 'center' },
  wave: { flex: 1, height: 24, overflow: 'hidden', flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  level: { width: 3, borderRadius: 2, backgroundColor: aiColors.accent },
  disabled: { opacity: 0.4 },
});
