/*
 * Shows one inspection round as a card with its state, the item's facts, photos, choices and
 * messages. The round and its messages arrive as props, while what the customer picked or typed
 * but has not sent lives in the shared drafts store under the round's id. Pressing a choice
 * changes only that store; nothing is sent until the confirm button calls `onChoose`. The rules in
 * `rounds` decide separately whether the deadline, the choices and the composer appear.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { writeDate } from '@/core/rules/dates';
import { texts } from '@/core/rules/texts';
import { qcChoiceLabels, qcLabel, qcRoundStateLabels } from '@/features/warehouse/inspection/qcLabels';
import { RoundComposer } from '@/features/warehouse/inspection/RoundComposer';
import type { RoundDrafts } from '@/features/warehouse/inspection/roundDrafts';
import { RoundPhotos } from '@/features/warehouse/inspection/RoundPhotos';
import { acceptsChoice, acceptsMessages, isMissed, type RoundWithMessages } from '@/features/warehouse/inspection/rounds';
import { Badge, Card } from '@/features/warehouse/parcel/parcelParts';
import { Choice } from '@/ui/Choice';
import { Action } from '@/ui/commerce/controls';
import { useClock } from '@/ui/hooks/useClock';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';

/**
 * The callbacks for choosing, writing and attaching get no round id, so the parent has to bind
 * them to the round it passes here.
 */
type Props = RoundWithMessages & {
  drafts: RoundDrafts;
  onChoose: () => void;
  onWrite: () => void;
  onAttach: () => void;
  /**
   * `images` is the list that `RoundPhotos` really shows, without empty addresses, and `index`
   * counts in that list, not in `round.photos`.
   */
  onView: (images: string[], index: number) => void;
};

/** One question of the warehouse, with the possible answers and the messages about it. */
export function QcRoundCard({ round, title, messages, drafts, onChoose, onWrite, onAttach, onView }: Props) {
  const text = useTexts(TEXTS);
  const language = useLanguage();
  // `busy` and `failed` belong to the whole store, not to one round: a request for one round also
  // disables the buttons of the other cards that share these drafts.
  const { byRound, busy, failed } = useStore(drafts.store);
  const isWaiting = round.state === 'WAITING';
  // `acceptsChoice` needs the current time, because a waiting round stops taking a choice at its
  // deadline. At 12:00:00 a deadline of 12:00:01 still accepts one, a deadline of 12:00:00 does
  // not.
  const now = useClock(isWaiting, 30_000);
  // This `choice` is the one already recorded in the round. The unsent pick is `chosen` below, and
  // the two are shown in different places.
  const { id, item, choice } = round;
  // Undefined while the round has no draft or no pick. Then no radio button is checked and the
  // confirm button stays disabled.
  const chosen = byRound.get(id)?.choice;
  // If `writeDate` gives back an empty text, the raw value is shown instead of a blank.
  const date = (moment: string) => writeDate(moment, 'Jul 6, 2026, 04:05 PM', language) || moment;
  return (
    <Card>
      <View style={styles.head}>
        <Text role="heading" style={styles.title}>
          {text.round(round.number)}
        </Text>
        <Badge background={isWaiting ? accent : canvas}>{qcLabel(qcRoundStateLabels, round.state, language)}</Badge>
      </View>

      <View>
        <Text style={styles.line}>{title}</Text>
        <Text style={styles.fact}>{`${item.reasonCode} · ${text.received(Number(item.actualQuantity))}`}</Text>
        {item.note ? <Text style={styles.note}>{item.note}</Text> : null}
      </View>
      {!isMissed(round) && <Text style={styles.fact}>{`${text.confirmBy} ${date(round.deadline)}`}</Text>}
      <RoundPhotos images={round.photos.map(({ previewUrl }) => previewUrl)} onView={onView} />

      {choice ? <Text style={styles.recorded}>{text.chosen + qcLabel(qcChoiceLabels, choice, language)}</Text> : null}

      {acceptsChoice(round, now) && (
        <View role="radiogroup" style={styles.choices}>
          {round.choices.map((code) => (
            <Choice
              key={code}
              role="radio"
              label={qcLabel(qcChoiceLabels, code, language)}
              chosen={code === chosen}
              disabled={busy}
              onPress={() => drafts.change(id, { choice: code })}
              style={[styles.choice, code === chosen && styles.chosen]}
            >
              <MaterialIcon
                name={code === chosen ? 'radio-button-checked' : 'radio-button-unchecked'}
                size={20}
                color={warehouseColors.ink}
              />
              <Text style={styles.choiceText}>{qcLabel(qcChoiceLabels, code, language)}</Text>
            </Choice>
          ))}
          <Action label={text.confirm} disabled={busy || !chosen || failed} onPress={onChoose} />
        </View>
      )}

      {messages.map((message) => (
        <View key={message.id} style={[styles.message, message.kind === 'CUSTOMER' && styles.own]}>
          <Text style={styles.fact}>{`${message.kind === 'CUSTOMER' ? text.you : text.team} · ${date(message.createdAt)}`}</Text>
          <Text style={styles.note}>{message.body}</Text>
          <RoundPhotos images={message.previewUrls} onView={onView} />
        </View>
      ))}

      {acceptsMessages(round) && <RoundComposer roundId={id} drafts={drafts} onWrite={onWrite} onAttach={onAttach} />}
    </Card>
  );
}

/**
 * English comes first, Chinese second. `chosen` ends with its own separator because the card joins
 * the label directly to it. `received` takes a number, which is why the card converts
 * `actualQuantity` first.
 */
const TEXTS = texts({
  round: [(number: number) => `Round ${number}`, (number) => `第 ${number} 轮`],
  received: [(count: number) => `Received ${count}`, (count) => `实收 ${count}`],
  confirmBy: ['Confirm by', '确认截止'],
  chosen: ['Your selection: ', '你的选择：'],
  confirm: ['Confirm selection', '确认选择'],
  you: ['You', '你'],
  team: ['Velmora team', 'Velmora 团队'],
});

/**
 * These constants stand below the component that uses them. That works because its body runs only
 * when it renders, after the whole module was loaded.
 */
const { ink, canvas, accent, border, description } = warehouseColors;

/**
 * `chosen` and `own` are laid over `choice` and `message`, so they hold only what differs. They
 * must stay last in the style arrays to win.
 */
const styles = StyleSheet.create({
  head: { gap: 8, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between' },
  title: { ...warehouseFonts.semibold, fontSize: 16, lineHeight: 22, color: ink },
  line: { ...warehouseFonts.medium, fontSize: 14, lineHeight: 20, color: ink },
  fact: { ...warehouseFonts.regular, fontSize: 12, lineHeight: 17, color: description },
  note: { marginTop: 4, ...warehouseFonts.regular, fontSize: 14, lineHeight: 20, color: ink },
  recorded: {
    padding: 12,
    overflow: 'hidden',
    borderRadius: 8,
    ...warehouseFonts.medium,
    fontSize: 14,
    lineHeight: 20,
    color: ink,
    backgroundColor: canvas,
  },
  choices: { gap: 8 },
  choice: {
    minHeight: 48,
    paddingVertical: 8,
    paddingHorizontal: 12,
    gap: 10,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: border,
    borderRadius: 8,
  },
  chosen: { borderColor: ink },
  choiceText: { flex: 1, ...warehouseFonts.regular, fontSize: 14, lineHeight: 20, color: ink },
  message: { padding: 12, gap: 4, borderRadius: 8, backgroundColor: canvas },
  own: { marginLeft: 24, backgroundColor: '#FFF9E0' },
});
