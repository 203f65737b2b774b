/*
 * Shows a controlled text field for service instructions, with a character counter, an optional
 * one-tap suggestion and a hint about the limit. The text itself lives in the parent: typing and
 * the suggestion both go out through onChange and come back as value. The rules decide the limit,
 * the placeholder and whether the field is marked as required. The parent reports a failed
 * confirmation through isMissing, which moves the focus to the field.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet, Text, TextInput, type TextInputInstance, View } from 'react-native';
import type { RetailServiceRules } from '@/core/rules/retailServices';
import { texts } from '@/core/rules/texts';
import { instructionsLimit } from '@/features/checkout/services/serviceChoices';
import { LinkButton } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { focusSoon } from '@/ui/focusSoon';
import { useTexts } from '@/ui/hooks/useTexts';

type Props = {
  rules: RetailServiceRules;
  /** Offers a ready-made instruction. */
  suggests: boolean;
  /** The customer tried to confirm without required instructions. */
  isMissing: boolean;
  value: string;
  /**
   * Gets the whole new text, not a difference. A tap on the suggestion therefore replaces what was
   * typed before.
   */
  onChange: (instructions: string) => void;
};

/** The customer's instructions for the warehouse. */
export function ServiceInstructions({ rules, suggests, isMissing, value, onChange }: Props) {
  const text = useTexts(TEXTS);
  const input = useRef<TextInputInstance>(null);
  // Runs when isMissing changes, not on each render, so typing does not trigger it again. To move
  // the focus a second time, isMissing has to become false in between. What focusSoon returns is
  // handed to React as the effect's cleanup.
  useEffect(() => (isMissing ? focusSoon(input) : undefined), [isMissing]);
  // One number feeds the counter, the field's maxLength and the hint, so they cannot disagree. It
  // can be lower than the service's own maximum, because instructionsLimit also applies the limit
  // of the order.
  const limit = instructionsLimit(rules);
  return (
    <View style={styles.block}>
      <View style={styles.row}>
        <Text style={[ui.heading, styles.title]}>{`${text.title}${rules.instructionsRequired ? ' *' : ''}`}</Text>
        <Text style={ui.muted}>{`${value.length}/${limit}`}</Text>
      </View>
      {suggests && (
        <LinkButton
          label={text.suggestionLink}
          accessibilityLabel={text.suggestionLabel}
          onPress={() => onChange(text.suggestion)}
        />
      )}
      <TextInput
        ref={input}
        multiline
        aria-label={text.field}
        placeholder={rules.instructionsPlaceholder || text.placeholder}
        placeholderTextColor={commerceColors.muted}
        maxLength={limit}
        value={value}
        onChangeText={onChange}
        style={[ui.textArea, styles.field]}
      />
      <Text style={ui.muted}>{text.about(rules.instructionsRequired, limit)}</Text>
    </View>
  );
}

/**
 * Shared by the link, its spoken label and the inserted text, so that the English link shows
 * exactly what a tap fills in.
 */
const REMOVE_ALL = 'Remove all packaging and tags, but keep the main product only';

const TEXTS = texts({
  title: ['Your Requirements', '服务要求'],
  field: ['Service instructions', '服务要求'],
  placeholder: ['Tell us the details that matter to you.', '请填写需要关注的细节'],
  about: [
    (required: boolean, limit: number) => `${required ? 'Required' : 'Optional'} · Up to ${limit} characters`,
    (required, limit) => `${required ? '必填' : '选填'} · 最多 ${limit} 字`,
  ],
  suggestion: [REMOVE_ALL, '拆除所有包装和吊牌，只保留主体商品'],
  suggestionLink: [REMOVE_ALL, '一键填写：拆除所有包装和吊牌，只保留主体商品'],
  suggestionLabel: [`Use: ${REMOVE_ALL}`, '一键填写：拆除所有包装和吊牌，只保留主体商品'],
});

const styles = StyleSheet.create({
  block: { gap: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { flex: 1 },
  field: { minHeight: 88 },
});
