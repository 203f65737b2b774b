import { randomUUID } from 'expo-crypto';

/** A version 4 UUID from the phone's cryptographic source. */
export function randomUuid(): string {
  return randomUUID();
}
