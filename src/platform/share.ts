import { Share } from 'react-native';

/** Opens the system's share sheet. Closing it without a choice is no failure. */
export async function shareText(message: string): Promise<void> {
  await Share.share({ message });
}
