import { getLinkingURL } from 'expo-linking';

/**
 * The newest link that opened the app. React Native's own function returns none when Android ended the app and started
 * it again with a link.
 */
export const newestLink = (): string | null => getLinkingURL();
