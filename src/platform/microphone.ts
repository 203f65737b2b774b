import { discardFile, readBase64, readSize } from '@/platform/files';

export type Recording = {
  /** What the recorder hears now. Full volume is 0 decibels, and silence about -60. */
  read(): { isRecording: boolean; decibels?: number; milliseconds: number };
  /** Ends the recording and frees the microphone. Returns its bytes as base64, or null if nothing was recorded. */
  stop(): Promise<string | null>;
};

export async function allowMicrophone(): Promise<boolean> {
  const { requestRecordingPermissionsAsync } = await import('expo-audio');
  return (await requestRecordingPermissionsAsync()).granted;
}

/** Records speech as MPEG-4 audio (in a browser, in its own format). Always `stop()` it, also when nobody needs it any more. */
export async function startRecording(): Promise<Recording> {
  const { AudioModule, RecordingPresets, setAudioModeAsync } = await import('expo-audio');
  await setAudioModeAsync({ allowsRecording: true, playsInSilentMode: true, shouldPlayInBackground: false });
  const options = { ...RecordingPresets.HIGH_QUALITY!, isMeteringEnabled: true };
  // in a browser, the package calls it differently
  const inBrowser = AudioModule as unknown as { AudioRecorderWeb: typeof AudioModule.AudioRecorder };
  const recorder = new (AudioModule.AudioRecorder ?? inBrowser.AudioRecorderWeb)(options);
  await recorder.prepareToRecordAsync(options);
  recorder.record();

  async function end() {
    await recorder.stop();
    await setAudioModeAsync({ allowsRecording: false });
    const { uri } = recorder;
    if (!uri) return null;
    try {
      // After less than a second, Android may leave an empty file.
      return (await readSize(uri)) ? await readBase64(uri) : null;
    } finally {
      void discardFile(uri);
    }
  }
  let ending: Promise<string | null> | undefined;
  return {
    read() {
      const { isRecording, metering, durationMillis } = recorder.getStatus();
      return { isRecording, decibels: metering, milliseconds: durationMillis };
    },
    stop: () => (ending ??= end()),
  };
}
