/*
 * Lets the customer prepare a message with images for one round. Text and images are read from the
 * drafts store and each edit is written straight back, so a draft outlives this component. Picking
 * an image and sending are left to `onAttach` and `onWrite`.
 */
import { StyleSheet, Text, TextInput, View } from 'react-native';
import { useStore } from 'zustand';
import { texts } from '@/core/rules/texts';
import { MAX_ATTACHMENTS, type RoundDrafts } from '@/features/warehouse/inspection/roundDrafts';
import { Image } from '@/platform/image';
import { Action } from '@/ui/commerce/controls';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';

/**
 * Limits the typed text, including spaces at its ends, which `write` removes before sending. The
 * constant of the same name in `roundDrafts` limits the base64 text of an image instead.
 */
const MAX_CHARACTERS = 2000;

type Props = { roundId: string; drafts: RoundDrafts; onWrite: () => void; onAttach: () => void };

/** The customer writes a message to the warehouse. */
export function RoundComposer({ roundId, drafts, onWrite, onAttach }: Props) {
  const text = useTexts(TEXTS);
  // After a failed request `failed` keeps the send button disabled, because the message may have
  // arrived although its answer was lost. `settle` compares the draft with the reloaded messages
  // and resets the flag; starting another request resets it too.
  const { byRound, busy, failed } = useStore(drafts.store);
  // The empty list is only for display. In the store `images` stays undefined until the first
  // image is attached, and `write` then leaves the field out of the request.
  const { body = '', images = [] } = byRound.get(roundId) ?? {};
  // With four images the link is disabled. `attach` in the store checks the same limit again
  // before it opens the picker.
  const isFull = images.length >= MAX_ATTACHMENTS;
  const mayAttach = !busy && !isFull;
  return (
    <View style={styles.composer}>
      {images.length > 0 && (
        <View style={styles.images}>
          {images.map(({ id, uri }) => (
            <Pressable
              key={id}
              role="button"
              aria-label={text.removeLabel}
              disabled={busy}
              onPress={() => drafts.detach(roundId, id)}
            >
              <Image source={uri} contentFit="cover" style={styles.image} />
              <Text style={styles.caption}>{text.remove}</Text>
            </Pressable>
          ))}
        </View>
      )}
      <Pressable role="button" disabled={!mayAttach} hitSlop={8} onPress={onAttach}>
        <Text style={[styles.link, !mayAttach && styles.inactive]}>{text.attach}</Text>
      </Pressable>
      <TextInput
        multiline
        aria-label={text.message}
        placeholder={text.placeholder}
        placeholderTextColor={warehouseColors.muted}
        maxLength={MAX_CHARACTERS}
        editable={!busy}
        value={body}
        onChangeText={(typed) => drafts.change(roundId, { body: typed })}
        style={styles.input}
      />
      <Action secondary label={text.send} disabled={busy || body.trim() === '' || failed} onPress={onWrite} />
    </View>
  );
}

/**
 * The 8 MB named here must agree with the limit in `roundDrafts`: 8,388,608 bytes become
 * 11,184,812 base64 characters, just below the 11,200,000 allowed there.
 */
const TEXTS = texts({
  removeLabel: ['Remove attachment', '移除附件'],
  remove: ['Remove', '移除'],
  attach: ['Add image · JPEG / PNG, up to 8 MB', '添加图片 · JPEG / PNG，最大 8 MB'],
  message: ['Message the team', '给团队留言'],
  placeholder: ['Add a message…', '补充说明或给团队留言…'],
  send: ['Send message', '发送留言'],
});

const { ink, canvas, border, description } = warehouseColors;

/**
 * The input grows with its text from 88 to 200 and scrolls after that. `textAlignVertical` keeps
 * the text at the top on Android.
 */
const styles = StyleSheet.create({
  composer: { gap: 12 },
  images: { gap: 8, flexDirection: 'row', flexWrap: 'wrap' },
  image: { width: 64, height: 64, borderRadius: 8, backgroundColor: canvas },
  caption: { marginTop: 2, ...warehouseFonts.regular, fontSize: 11, lineHeight: 15, color: description, textAlign: 'center' },
  link: { ...warehouseFonts.medium, fontSize: 13, lineHeight: 18, color: ink, textDecorationLine: 'underline' },
  inactive: { opacity: 0.5 },
  input: {
    minHeight: 88,
    maxHeight: 200,
    padding: 12,
    borderWidth: 1,
    borderColor: border,
    borderRadius: 8,
    ...warehouseFonts.regular,
    fontSize: 14,
    lineHeight: 20,
    color: ink,
    textAlignVertical: 'top',
  },
});
