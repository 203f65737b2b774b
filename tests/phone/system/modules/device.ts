import appConfig from '../../../../app.config.js';

/** What the phone knows about itself and the app. `link` has started the app. */
export const device = (link: string | null = null) => ({
  // the router looks for the scheme of links to the app
  ExponentConstants: { manifest: JSON.stringify(appConfig) },
  IntentAndroid: { getInitialURL: async () => link },
  ExpoLinking: { getLinkingURL: () => link },
  ExpoCrypto: {
    randomUUID: () => crypto.randomUUID(),
    getRandomBytes: (count: number) => crypto.getRandomValues(new Uint8Array(count)),
  },
});
