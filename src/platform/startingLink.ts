import { getLinkingURL } from 'expo-linking';

/**
 * The newest link that the phone has handed over. When Android ended the app while its customer was elsewhere, it does
 * so only after it has started the app again, and React Native's own answer is that there was none.
 */
export const newestLink = (): string | null => getLinkingURL();
