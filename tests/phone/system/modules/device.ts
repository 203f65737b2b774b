import appConfig from '../../../../app.config.js';

/** What the phone knows about itself and the app. */
export const device = {
  // the router looks for the scheme of links to the app
  ExponentConstants: { manifest: JSON.stringify(appConfig) },
  // no link has started the app
  IntentAndroid: { getInitialURL: async () => null },
  ExpoLinking: { getLinkingURL: () => null },
  ExpoCrypto: {
    randomUUID: () => crypto.randomUUID(),
    getRandomBytes: (count: number) => crypto.getRandomValues(new Uint8Array(count)),
  },
};
