/*
 * Tests voice input with a fake microphone, a plain store in place of the conversation, and fake
 * timers that let a minute pass at once. Each test gets a fresh set from one helper, whose
 * defaults succeed, and replaces just the transcription or the permission.
 */
import { createStore } from 'zustand/vanilla';
import type { Sources } from './voice';
import { createVoice } from './voice';

// The fake clock also drives Date.now, from which the fake recording takes its length.
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

function speak({ transcribe = async () => ({ text: 'for tea' }), allowed = true } = {}) {
  const store = createStore(() => ({ draft: 'A cup', error: '', capabilities: { speech: true } }));
  const stop = jest.fn(async () => 'AAAA');
  const started = Date.now();
  const voice = createVoice({
    conversation: {
      store,
      show: store.setState,
      send: async () => true,
      authenticated: true,
    } as unknown as Sources['conversation'],
    repository: { transcribe },
    microphone: {
      allow: async () => allowed,
      // A loudness of -30 becomes the level (-30 + 60) / 60 = 0.5.
      record: async () => ({ stop, read: () => ({ isRecording: true, decibels: -30, milliseconds: Date.now() - started }) }),
    },
  });
  const phase = () => voice.store.getState().phase;
  return { voice, store, stop, phase };
}

test('the spoken text follows the typed one, and is sent after a second press', async () => {
  const { voice, store, phase } = speak();
  await voice.start();
  await jest.advanceTimersByTimeAsync(250);
  // In 250 ms the timer has fired at 100 and at 200, hence two levels.
  expect(voice.store.getState()).toEqual({ phase: 'recording', levels: [0.5, 0.5] });
  await voice.confirm();
  expect(store.getState().draft).toBe('A cup for tea');
  await voice.confirm();
  expect(phase()).toBe('sent');
});

test('a recording ends after a minute', async () => {
  const { voice, phase } = speak();
  await voice.start();
  // Nobody confirms here: the reading at 60,000 ms ends the recording by itself.
  await jest.advanceTimersByTimeAsync(60_100);
  expect(phase()).toBe('draft');
});

test('cancelling drops the late text and frees the microphone at once', async () => {
  let answer: (transcript: { text: string }) => void = () => {};
  const { voice, store, stop, phase } = speak({ transcribe: () => new Promise((resolve) => (answer = resolve)) });
  await voice.start();
  // Not awaited, because it stays pending until the test supplies the transcript.
  void voice.confirm();
  await jest.advanceTimersByTimeAsync(10);
  expect(phase()).toBe('transcribing');
  voice.cancel();
  // Confirming has already stopped the recording, so cancelling must not stop it a second time.
  expect(stop).toHaveBeenCalledTimes(1);
  await voice.start();
  expect(phase()).toBe('recording');
  // This answers the cancelled attempt while a new recording runs, which must keep both its phase
  // and the draft.
  answer({ text: 'late' });
  await jest.advanceTimersByTimeAsync(10);
  expect(store.getState().draft).toBe('A cup');
  expect(phase()).toBe('recording');
});

test('a refused microphone is explained', async () => {
  const { voice, store, phase } = speak({ allowed: false });
  await voice.start();
  expect(phase()).toBe('idle');
  expect(store.getState().error).toMatch(/^Microphone access is needed/);
});
