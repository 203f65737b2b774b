// A browser has no store of this kind; the page's own will do for development and tests.
// "npm test" refuses an Android build with this file in it: a customer's session must never be kept this way.
export async function getItem(key: string): Promise<string | null> {
  return localStorage.getItem(key);
}

export async function setItem(key: string, text: string): Promise<void> {
  localStorage.setItem(key, text);
}

export async function removeItem(key: string): Promise<void> {
  localStorage.removeItem(key);
}
