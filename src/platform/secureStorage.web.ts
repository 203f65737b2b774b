// A browser has no store of this kind; the page's own will do for development and tests.
// The Android build is searched for this text, because a customer's session must never be kept this way.
const marker = 'velmora-web-secure-store';

export async function getItem(key: string): Promise<string | null> {
  return localStorage.getItem(key);
}

export async function setItem(key: string, text: string): Promise<void> {
  document.documentElement.dataset.storage = marker;
  localStorage.setItem(key, text);
}

export async function removeItem(key: string): Promise<void> {
  localStorage.removeItem(key);
}
