// A browser has no secure store. For development and tests, the page's normal storage is enough. "npm test" fails if an
// Android build contains this file, because a customer's session must never be stored this way.
export async function getItem(key: string): Promise<string | null> {
  return localStorage.getItem(key);
}

export async function setItem(key: string, text: string): Promise<void> {
  localStorage.setItem(key, text);
}

export async function removeItem(key: string): Promise<void> {
  localStorage.removeItem(key);
}
