// Replaces the modules of src/platform that the app's rules and stores use.
export { randomUUID as randomUuid } from 'node:crypto';

const texts = new Map<string, string>();

export const getItem = async (key: string) => texts.get(key) ?? null;
export const setItem = async (key: string, text: string) => void texts.set(key, text);
export const removeItem = async (key: string) => void texts.delete(key);
