/*
 * Renders the email input with a list of suggested addresses floating below it. The parent holds
 * the text, and the suggestions are worked out from it on each render while the list may show.
 * Focus and typing open the list, a choice closes it at once, and a blur closes it after a short
 * timer that a new focus cancels. The parent's onLeave runs when that timer ends, so it comes
 * after a choice made in the meantime.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Keyboard, StyleSheet, Text, View } from 'react-native';
import { AuthField } from '@/features/auth/kit/AuthField';
import { useScrollTo } from '@/features/auth/kit/AuthShell';
import { useAuthKeyboard } from '@/features/auth/kit/layout';
import { authStyles } from '@/features/auth/kit/styles';
import { emailSuggestions } from '@/features/auth/pages/emailSuggestions';
import { authColors } from '@/features/auth/tokens';
import { Pressable } from '@/ui/Pressable';

type Props = {
  /** Shown above the field while there are no suggestions. */
  hint: string;
  value: string;
  /**
   * Gets typed text and chosen suggestions alike. It must accept the same address twice in a row,
   * see choose.
   */
  onChange: (address: string) => void;
  /** Called when the customer leaves the field. */
  onLeave: () => void;
  onSubmit: () => void;
  invalid: boolean;
};

export function EmailField({ hint, value, onChange, onLeave, onSubmit, invalid }: Props) {
  const [suggesting, setSuggesting] = useState(false);
  const [leaving, setLeaving] = useState(false);
  // An empty array means a closed list or an open one without matches. So the hint, the scrolling
  // and the list test its length, not suggesting.
  const suggestions = suggesting ? emailSuggestions(value) : [];

  // On a small phone, the keyboard covers the suggestions below the field, so the page scrolls up.
  const isCramped = useAuthKeyboard() && suggestions.length > 0;
  const top = useRef(0);
  const rise = useEffectEvent(useScrollTo());
  // Runs when isCramped changes, not on each letter, so further typing doesn't pull the page back.
  // With the field at y = 140 it scrolls to 132, which leaves 8 points free above it.
  useEffect(() => {
    if (isCramped) rise(top.current - 8);
  }, [isCramped]);

  // Pressing a suggestion moves the focus first. So the list closes a moment later, or the press would miss it.
  const leave = useEffectEvent(() => {
    setLeaving(false);
    setSuggesting(false);
    onLeave();
  });
  // The cleanup stops the timer if the focus returns within the 150 ms or the field is removed,
  // and then onLeave isn't called.
  useEffect(() => {
    if (!leaving) return undefined;
    const timer = setTimeout(leave, 150);
    return () => clearTimeout(timer);
  }, [leaving]);

  // Runs when the press begins, and again on the full press if the list is still there. Closing
  // the keyboard blurs the field, which starts the timer that ends in onLeave.
  const choose = (address: string) => {
    onChange(address);
    setSuggesting(false);
    Keyboard.dismiss();
  };

  return (
    <>
      <Text style={authStyles.caption}>{suggestions.length === 0 ? hint : ' '}</Text>
      <View
        onLayout={({ nativeEvent }) => {
          top.current = nativeEvent.layout.y;
        }}
        style={styles.field}
      >
        <AuthField
          label="Email"
          clearable
          value={value}
          onChangeText={(text) => {
            onChange(text);
            setSuggesting(true);
          }}
          invalid={invalid}
          maxLength={320}
          keyboardType="email-address"
          autoComplete="email"
          textContentType="emailAddress"
          enterKeyHint="next"
          onSubmitEditing={onSubmit}
          onFocus={() => {
            setLeaving(false);
            setSuggesting(true);
          }}
          onBlur={() => setLeaving(true)}
        />
        {suggestions.length > 0 && (
          <View style={styles.suggestions}>
            {suggestions.map((address) => (
              <Pressable
                key={address}
                role="button"
                aria-label={`Use ${address}`}
                unstable_pressDelay={0}
                onPressIn={() => choose(address)}
                onPress={() => choose(address)}
                style={styles.suggestion}
              >
                <Text numberOfLines={1} style={authStyles.body}>
                  {address}
                </Text>
              </Pressable>
            ))}
          </View>
        )}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  field: { zIndex: 1 },
  suggestions: {
    position: 'absolute',
    top: 64,
    left: 0,
    right: 0,
    paddingVertical: 4,
    borderWidth: 1,
    borderColor: authColors.border,
    borderRadius: 6,
    backgroundColor: authColors.surface,
    boxShadow: '0 8px 24px rgba(34, 34, 34, 0.12)',
  },
  suggestion: { minHeight: 44, paddingHorizontal: 16, justifyContent: 'center' },
});
