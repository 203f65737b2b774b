import { Share } from 'react-native';

/** Opens the system's share sheet. Closing it is not an error. */
export async function shareText(message: string): Promise<void> {
  await Share.share({ message });
}
