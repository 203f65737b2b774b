/*
 * Draws one assistant message according to its status. Statuses found in the PROGRESS map show a
 * heading, a text and a spinner; an error or a stopped reply shows what text there is and a way to
 * try again; everything else is drawn by Answer with text, products and action buttons. No state
 * is kept here: presses go up through the callbacks, and the result comes back as new props.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import type { AiFeedback, AiMessage } from '@/core/contracts/assistant';
import { AiIconButton } from '@/features/assistant/AiIcon';
import type { MessageActions } from '@/features/assistant/messages/AiMessages';
import { AiProducts } from '@/features/assistant/messages/AiProducts';
import { AiReplyText } from '@/features/assistant/messages/AiReplyText';
import { aiColors, aiFonts } from '@/features/assistant/tokens';
import { LinkButton } from '@/ui/commerce/controls';

/**
 * MessageActions comes from AiMessages, which itself imports AiReply. The import is for types only
 * and disappears at run time, so the two modules do not load each other in a circle.
 */
type Props = MessageActions & {
  message: AiMessage;
  /** Only the last reply can be written again. */
  isLast: boolean;
  /**
   * Turns the copy icon into a check mark, changes its label and adds a visible line below the
   * buttons.
   */
  isCopied: boolean;
  copyFailed: boolean;
  /**
   * Takes no argument because the list has already bound it to this message.
   */
  onCopy(): void;
};

/** A reply of the assistant, or what it is doing before it answers. */
export function AiReply(props: Props) {
  const { message, isLast, onRetry } = props;
  const { id, status, text } = message;
  // Passes the id of the reply itself, not that of the question before it.
  const again = () => onRetry(id);
  // Undefined for a status that is not in the map, which sends the choice on to the error and
  // stopped cases. A status that none of them names ends up in Answer.
  const progress = PROGRESS.get(status);
  return (
    <View aria-live="polite" style={styles.reply}>
      {progress ? (
        <>
          <Heading>{progress.title}</Heading>
          <Text style={styles.text}>{progress.text}</Text>
          <ActivityIndicator accessibilityLabel="Generating response" color={aiColors.ink} style={styles.spinner} />
        </>
      ) : status === 'error' ? (
        <>
          <Heading>This reply couldn’t finish</Heading>
          <Text style={styles.text}>{text || 'Your message is still here. Try again to continue from the same request.'}</Text>
          {isLast && <LinkButton label="Try again" onPress={again} />}
        </>
      ) : status === 'stopped' ? (
        <>
          <Heading>Preparing your response</Heading>
          <Text style={styles.text}>{text || PREPARING}</Text>
          <Text style={styles.muted}>Response stopped</Text>
          {isLast && (
            <View style={styles.actions}>
              <AiIconButton name="retry" label="Regenerate response" plain size={18} onPress={again} />
            </View>
          )}
        </>
      ) : (
        <Answer {...props} />
      )}
    </View>
  );
}

/**
 * After the named props are taken out, the rest holds the callbacks for retry, feedback, products
 * and adjusting, so a call such as on.onRetry reads as an event.
 */
function Answer({ message, isLast, isCopied, copyFailed, onCopy, ...on }: Props) {
  // A reply with the status noResults keeps its text and any products. It only gains a heading
  // above and a button to adjust the preferences.
  const { id, status, text, products, feedback } = message;
  // With feedback at 'like', pressing like sends null and clears it, while pressing dislike sends
  // 'dislike' and replaces it. The buttons change only when the message comes back with the new
  // feedback.
  const rate = (value: AiFeedback) => on.onFeedback(id, value === feedback ? null : value);
  return (
    <>
      {status === 'noResults' && <Heading>No matching results</Heading>}
      <AiReplyText value={text} />
      {status === 'noResults' && <LinkButton label="Adjust preferences" onPress={on.onAdjust} />}
      {products.length > 0 && <AiProducts products={products} onOpen={on.onProduct} onAdd={on.onAddProduct} />}
      <View style={styles.actions}>
        <AiIconButton
          name={isCopied ? 'check' : 'copy'}
          label={isCopied ? 'Copied' : 'Copy reply'}
          plain
          size={18}
          onPress={onCopy}
        />
        <AiIconButton
          name="like"
          label="Helpful reply"
          plain
          size={18}
          active={feedback === 'like'}
          onPress={() => rate('like')}
        />
        <AiIconButton
          name="dislike"
          label="Unhelpful reply"
          plain
          size={18}
          active={feedback === 'dislike'}
          onPress={() => rate('dislike')}
        />
        {isLast && <AiIconButton name="refresh" label="Regenerate response" plain size={18} onPress={() => on.onRetry(id)} />}
      </View>
      {isCopied && <Text style={styles.muted}>Copied</Text>}
      {copyFailed && <Text style={styles.failure}>This reply could not be copied. Please try again.</Text>}
    </>
  );
}

const Heading = ({ children }: { children: string }) => (
  <Text role="heading" style={styles.heading}>
    {children}
  </Text>
);

/**
 * Used for a reply being generated and for one stopped before it had any text. It must stay above
 * PROGRESS, which reads it while the module loads.
 */
const PREPARING = 'I’m putting the information together and checking it against your request.';

/**
 * A status listed here counts as waiting: its message text is not shown and it has no actions.
 * Adding an entry therefore hides whatever the reply already contains.
 */
const PROGRESS = new Map([
  [
    'understanding',
    {
      title: 'Let’s check your requirements',
      text: 'I’m using the details in your message to identify the relevant options and the information worth comparing.',
    },
  ],
  ['generating', { title: 'Preparing your response', text: PREPARING }],
  [
    'regenerating',
    {
      title: 'Updating this recommendation',
      text: 'I’m preparing another response to the same request. Your original message stays in this conversation.',
    },
  ],
]);

const { danger, ink, muted } = aiColors;

/**
 * The reply aligns its children to the left at their own width, which is why the product list sets
 * its width to 100% itself.
 */
const styles = StyleSheet.create({
  reply: { paddingVertical: 12, gap: 12, alignItems: 'flex-start' },
  heading: { ...aiFonts.semibold, fontSize: 17, lineHeight: 24, color: ink },
  text: { ...aiFonts.regular, fontSize: 15, lineHeight: 22, color: ink },
  muted: { ...aiFonts.regular, fontSize: 12, lineHeight: 16, color: muted },
  failure: { ...aiFonts.regular, fontSize: 12, lineHeight: 16, color: danger },
  spinner: { alignSelf: 'flex-start' },
  actions: { marginLeft: -8, gap: 4, flexDirection: 'row' },
});
