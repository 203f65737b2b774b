/*
 * Shows one conversation with the assistant between a header and a composer, with the history
 * beside it. The conversation and the voice input have stores of their own: the page reads both,
 * passes them to its parts and turns taps into calls such as `send`, `load` and `show`. Which
 * layers are open is state of the page itself, so that opening one can close others. The welcome
 * shows while there are no messages and the customer isn't writing.
 */
import { useRef, useState } from 'react';
import { Keyboard, StyleSheet, type TextInputInstance, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import type { AiRepository } from '@/core/contracts/assistant';
import { AiHeader } from '@/features/assistant/AiHeader';
import { AiPicker, type PickerKind } from '@/features/assistant/AiPicker';
import { AiProductSheet } from '@/features/assistant/AiProductSheet';
import { AiWelcome } from '@/features/assistant/AiWelcome';
import { assistantOf, suggestionsOf } from '@/features/assistant/assistants';
import { AiAttachments } from '@/features/assistant/attachments/AiAttachments';
import type { AttachmentSurface } from '@/features/assistant/attachments/useAttachments';
import { AiComposer } from '@/features/assistant/composer/AiComposer';
import { type AiAttachment, MOST_FILES } from '@/features/assistant/conversation';
import { ErrorBanner } from '@/features/assistant/ErrorBanner';
import { AiHistory } from '@/features/assistant/history/AiHistory';
import { HistorySlide } from '@/features/assistant/history/HistorySlide';
import { AiMessages } from '@/features/assistant/messages/AiMessages';
import { useAssistant } from '@/features/assistant/useAssistant';
import { useSignIn } from '@/features/assistant/useEntry';
import { useBackLayers } from '@/ui/hooks/useBackLayers';
import { useKeyboardSpace } from '@/ui/hooks/useKeyboardHeight';
import { useParams } from '@/ui/hooks/useParams';
import { goBack, openPage } from '@/ui/navigation/openPage';

type Props = { repository: AiRepository; owner: string; authenticated: boolean };

/** One customer's page of the assistant. */
export function AiPage({ repository, owner, authenticated }: Props) {
  const { conversation, voice } = useAssistant({ repository, owner, authenticated });
  const { conversation: shown, capabilities, agent, mode, draft, files, error } = useStore(conversation.store);
  const { phase } = useStore(voice.store);
  const signIn = useSignIn(conversation);
  const messages = shown?.messages ?? [];

  // Shared with the composer, so that the page can put the cursor into the field after a
  // suggestion or a change of the editor's size.
  const field = useRef<TextInputInstance>(null);
  const [isFocused, setFocused] = useState(false);
  const [expanded, setExpanded] = useState(false);
  const [picker, setPicker] = useState<PickerKind>();
  const [surface, setSurface] = useState<AttachmentSurface>();
  // Kept here because the attachments are removed from the page whenever they close, and would
  // lose the list.
  const [recentFiles, setRecentFiles] = useState<AiAttachment[]>([]);
  const [history, setHistory] = useState(false);
  // The id of the product whose options are open; undefined closes the sheet.
  const [adding, setAdding] = useState<string>();
  // the editor would cover the error
  if (error && expanded) setExpanded(false);

  const closeLayers = () => {
    Keyboard.dismiss();
    setPicker(undefined);
    setSurface(undefined);
  };
  // The voice input has no flag for being open: any phase but `idle` counts, and closing it
  // cancels the input.
  useBackLayers([
    { open: picker !== undefined, close: () => setPicker(undefined) },
    { open: surface !== undefined, close: () => setSurface(undefined) },
    { open: history, close: () => setHistory(false) },
    { open: expanded, close: () => setExpanded(false) },
    { open: phase !== 'idle', close: voice.cancel },
  ]);
  const openHistory = () => {
    closeLayers();
    voice.cancel();
    setHistory(true);
  };
  const leave = () => {
    Keyboard.dismiss();
    voice.cancel();
    goBack();
  };
  const send = async () => {
    closeLayers();
    // The large editor stays open when nothing was sent, unless there is an error, which closes it
    // during the next render.
    if (await conversation.send()) setExpanded(false);
  };
  const openSaved = async (id: string) => {
    const isOpen = await conversation.load(id);
    // Reads the store again, because the `error` of this render is from before the wait.
    const { error: reason } = conversation.store.getState();
    if (isOpen || !reason) return isOpen;
    // the page with its messages is beside the history
    conversation.show({ error: '' });
    // Hands the reason to the history, which called this and is what the customer sees. The store
    // was cleared first, so that the page beside it doesn't show the same error.
    throw new Error(reason);
  };
  const startChat = () => {
    conversation.newChat();
    setHistory(false);
  };
  const focus = () => field.current?.focus();

  const { top, bottom } = useSafeAreaInsets();
  const keyboard = useKeyboardSpace();
  // The space under the page. A keyboard of 300 gives 316; without one, a safe area of 34 gives
  // 36. The quick attachments get 0, because they stand below the composer and fill that space
  // themselves.
  const below = surface === 'quick' ? 0 : keyboard > 0 ? keyboard + 16 : bottom + 2;
  // Measured by `onLayout`, because the composer's height changes, and the picker has to stand 16
  // above it.
  const [dockHeight, setDockHeight] = useState(0);
  // Focus alone is enough to hide the welcome, and so is a draft, a file or voice input without
  // focus.
  const isWriting = isFocused || draft !== '' || files.length > 0 || phase !== 'idle' || surface === 'quick';

  const isWelcome = messages.length === 0 && !isWriting;
  const { entry } = useParams('entry');
  // only when the page opens, and not whenever the field is empty again
  const [rises, setRises] = useState(entry === 'orb');
  // Setting it during the render spares a frame with the old value. Nothing sets it back to true,
  // so the welcome doesn't rise again after the customer has cleared the field.
  if (rises && !isWelcome) setRises(false);

  return (
    <HistorySlide
      open={history}
      panel={
        <AiHistory
          repository={repository}
          authenticated={authenticated}
          onClose={() => setHistory(false)}
          onOpen={openSaved}
          onNew={startChat}
          onLogin={signIn}
          onChanged={(changed) => changed.id === shown?.id && conversation.accept(changed)}
          onDeleted={(id) => id === shown?.id && conversation.newChat()}
        />
      }
    >
      <View style={[styles.page, { paddingTop: top, paddingBottom: below }]}>
        <AiHeader title={assistantOf(capabilities, agent)?.name} onBack={leave} onHistory={openHistory} />
        <View style={styles.body}>
          {messages.length > 0 && (
            <AiMessages
              // another conversation also opens at its end
              key={shown?.id}
              messages={messages}
              onRetry={(id) => void conversation.send(id)}
              onFeedback={(id, value) => void conversation.rate(id, value)}
              onProduct={({ id }) => openPage({ pathname: '/product/[slug]', params: { slug: id } })}
              onAddProduct={({ id }) => setAdding(id)}
              onAdjust={focus}
            />
          )}
          {isWelcome && (
            <AiWelcome
              rises={rises}
              suggestions={error ? [] : suggestionsOf(capabilities, agent)}
              onChoose={(suggestion) => {
                // Puts the suggestion into the field without sending it, so the customer can still
                // change it.
                conversation.show({ draft: suggestion });
                focus();
              }}
            />
          )}
        </View>
        <ErrorBanner conversation={conversation} />
        <View
          onLayout={({ nativeEvent }) => setDockHeight(nativeEvent.layout.height)}
          style={[styles.dock, expanded && [styles.expanded, { top: top + 60, bottom: below }]]}
        >
          <AiComposer
            conversation={conversation}
            voice={voice}
            expanded={expanded}
            field={field}
            onExpand={() => {
              // An old error has to go before the editor grows, or the check near the top of the
              // page would close it again at once.
              if (!expanded) conversation.show({ error: '' });
              setExpanded(!expanded);
              setSurface(undefined);
              focus();
            }}
            onFocus={() => {
              // Writing takes the place of the picker and the attachments, which would otherwise
              // compete with the keyboard for the space.
              setFocused(true);
              setPicker(undefined);
              setSurface(undefined);
            }}
            onBlur={() => setFocused(false)}
            onPicker={(kind) => {
              setSurface(undefined);
              // A second tap on the same button closes its picker; a tap on the other one changes
              // the kind.
              setPicker(kind === picker ? undefined : kind);
            }}
            onAttachments={() => {
              closeLayers();
              setExpanded(false);
              // `surface` is still the value of this render, although `closeLayers` has just
              // cleared it. So the button opens the quick attachments when none were open, and
              // otherwise leaves them closed.
              if (!surface) setSurface('quick');
            }}
            onMic={() => {
              // Puts the keyboard and the other layers away before the voice input starts.
              closeLayers();
              void voice.start();
            }}
            onSend={() => void send()}
          />
        </View>
        {surface && (
          <AiAttachments
            surface={surface}
            setSurface={setSurface}
            remaining={MOST_FILES - files.length}
            recentFiles={recentFiles}
            onRecentFiles={setRecentFiles}
            onAdd={conversation.addFiles}
            onError={(error) => conversation.show({ error })}
            onClose={() => setSurface(undefined)}
          />
        )}
        {picker && (
          <AiPicker
            kind={picker}
            agent={agent}
            mode={mode}
            capabilities={capabilities}
            bottom={below + dockHeight + 16}
            onAgent={(chosen) => conversation.show({ agent: chosen })}
            onMode={(chosen) => conversation.show({ mode: chosen })}
            onClose={() => setPicker(undefined)}
          />
        )}
      </View>
      {adding && <AiProductSheet key={adding} id={adding} onClose={() => setAdding(undefined)} />}
    </HistorySlide>
  );
}

/**
 * The large editor starts at `top + 60`: the header takes 44 of that, which leaves a gap of 16.
 * The side margins of `dock` still apply to it.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  body: { flex: 1 },
  dock: { marginHorizontal: 16 },
  // above the conversation, which stays where it is
  expanded: { position: 'absolute', left: 0, right: 0, maxHeight: 400 },
});
