/*
 * Moves voice input through its phases: starting asks for the microphone and records, confirming
 * ends the recording and adds its transcript to the draft, and confirming again sends the message.
 * A timer reads the loudness meanwhile and ends a recording that gets too long. Steps that wait
 * belong to an attempt, which cancelling replaces, so that what arrives late changes nothing. A
 * busy flag keeps a second step from starting while one is running.
 */
import { createStore } from 'zustand/vanilla';
import { createLatest } from '@/core/async/latest';
import type { AiRepository } from '@/core/contracts/assistant';
import type { Conversation } from '@/features/assistant/conversation';
import { aiErrorMessage } from '@/features/assistant/errors';
import { allowMicrophone, type Recording, startRecording } from '@/platform/microphone';

/** "draft": the spoken text can be edited. "sent": it was sent, and the customer hasn't returned to typing. */
export type VoicePhase = 'idle' | 'recording' | 'transcribing' | 'draft' | 'sent';

/**
 * Both the number of levels kept and of bars drawn. With a reading each 100 ms they cover the last
 * 4.2 seconds.
 */
export const LEVELS = 42;
/**
 * Limits the typed text in the composer as well as the draft with the transcript added.
 */
export const LONGEST_MESSAGE = 8000;
const LONGEST_MS = 60_000;
const READ_MS = 100;

export type Sources = {
  conversation: Pick<Conversation, 'store' | 'show' | 'send' | 'authenticated'>;
  repository: Pick<AiRepository, 'transcribe'>;
  microphone?: { allow: typeof allowMicrophone; record: typeof startRecording };
};

export type Voice = ReturnType<typeof createVoice>;

const DEVICE = { allow: allowMicrophone, record: startRecording };

/** Records speech and puts its text into the draft. No command throws: the conversation shows the error. */
export function createVoice({ conversation, repository, microphone = DEVICE }: Sources) {
  const store = createStore<{ phase: VoicePhase; /** From 0 to 1, the newest last. */ levels: number[] }>(() => ({
    phase: 'idle',
    levels: [],
  }));
  const latest = createLatest();
  /** Changes when the customer cancels. Later answers are ignored. */
  let attempt = latest.begin();
  // Set from the start of a recording until it is ended, by whichever of finishing and cancelling
  // comes first.
  let recording: Recording | undefined;
  let clock: ReturnType<typeof setInterval> | undefined;
  // The transcript is appended to this text, and cancelling before it arrives restores it.
  let draftBefore = '';
  let isBusy = false;

  async function run(step: () => Promise<void>): Promise<void> {
    if (isBusy) return;
    isBusy = true;
    // Taken before the step runs, since cancelling replaces the attempt in the meantime.
    const { isCurrent } = attempt;
    try {
      await step();
    } catch (error) {
      if (!isCurrent()) return;
      store.setState({ phase: 'idle' });
      conversation.show({ error: aiErrorMessage(error) });
    }
    // After a cancel the flag may belong to a newer step, which an old one must not unlock.
    if (isCurrent()) isBusy = false;
  }

  async function record(): Promise<void> {
    const { isCurrent, whileCurrent } = attempt;
    if (!(await whileCurrent(microphone.allow()))) {
      throw new Error('Microphone access is needed for voice input. Allow it in your device settings.');
    }
    const started = await microphone.record();
    // Cancelling while the microphone was opening found no recording to stop, so it has to be
    // stopped here or it would go on unseen.
    if (!isCurrent()) return void (await started.stop());
    recording = started;
    // Read only now, because the field can still be edited while the permission is being asked
    // for.
    draftBefore = conversation.store.getState().draft;
    store.setState({ phase: 'recording', levels: [] });
    conversation.show({ error: '' });
    clock = setInterval(listen, READ_MS);
  }

  function listen(): void {
    const { isRecording, decibels, milliseconds } = recording?.read() ?? { isRecording: false, milliseconds: 0 };
    if (isRecording && decibels !== undefined) {
      // Maps -60 and below to 0, -30 to 0.5, and 0 and above to 1.
      const level = Math.min(1, Math.max(0, (decibels + 60) / 60));
      store.setState(({ levels }) => ({ levels: [...levels, level].slice(-LEVELS) }));
    }
    if (milliseconds >= LONGEST_MS) void finish();
  }

  async function end(): Promise<string | null> {
    clearInterval(clock);
    const ended = recording;
    // Cleared before the wait, so that a second call finds nothing to stop.
    recording = undefined;
    return (await ended?.stop()) ?? null;
  }

  async function transcribe(): Promise<void> {
    const { whileCurrent } = attempt;
    const base64 = await whileCurrent(end());
    if (!base64) throw new Error('The recording could not be saved. Please try again.');
    store.setState({ phase: 'transcribing' });
    const { text } = await whileCurrent(repository.transcribe({ name: 'Recording.m4a', mime: 'audio/mp4', base64 }));
    // An empty part is dropped, so a transcript without typed text gets no leading space. "A cup"
    // and "for tea" become "A cup for tea".
    conversation.show({ draft: [draftBefore, text].filter(Boolean).join(' ').slice(0, LONGEST_MESSAGE) });
    store.setState({ phase: 'draft' });
  }

  // The phase is still "recording" while the recording is being stopped. A second press in that
  // time gets past this check and is ignored by the busy flag.
  const finish = () => (store.getState().phase === 'recording' ? run(transcribe) : Promise.resolve());

  return {
    store,

    async start(): Promise<void> {
      if (isBusy || store.getState().phase !== 'idle') return;
      // Capabilities that aren't known yet count as no speech.
      const canHear = conversation.store.getState().capabilities?.speech;
      if (!conversation.authenticated) conversation.show({ error: 'Sign in to use voice input.' });
      else if (!canHear) {
        conversation.show({ error: 'Voice input is not configured yet. You can type your message instead.' });
      } else await run(record);
    },

    /** Ends the recording, or sends its text. */
    async confirm(): Promise<void> {
      if (store.getState().phase !== 'draft') return finish();
      const { isCurrent } = attempt;
      // A failed send leaves the phase at "draft", so it can be pressed again. If the customer
      // cancelled meanwhile, "sent" would wrongly replace the text field.
      if ((await conversation.send()) && isCurrent()) store.setState({ phase: 'sent' });
    },

    /** Returns to typing, and frees the microphone at once. A text that is already in the draft stays there. */
    cancel(): void {
      const { phase } = store.getState();
      // The new attempt comes first, so that the step being abandoned can neither report an error
      // nor change the phase.
      attempt = latest.begin();
      isBusy = false;
      // Not awaited, so typing returns at once. A failure to stop is dropped, as the recording is
      // no longer wanted.
      end().catch(() => {});
      if (phase === 'recording' || phase === 'transcribing') conversation.show({ draft: draftBefore });
      store.setState({ phase: 'idle', levels: [] });
    },
  };
}
