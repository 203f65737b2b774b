/** Returns why an app with these settings could not reach its backend, or null if it could. */
exports.backendAddressFault = (settings, { platform, dev }) => {
  const address = (settings.EXPO_PUBLIC_API_URL ?? '').trim();
  const inMemory = (settings.EXPO_PUBLIC_DATA_SOURCE ?? '').trim() === 'mock';
  if (!address) return inMemory ? null : 'EXPO_PUBLIC_API_URL is missing: set it to the address of the backend.';

  const browser = platform === 'web';
  if (address === 'same-origin') {
    // During development, a phone loads the app from a server too.
    return browser || dev
      ? null
      : 'EXPO_PUBLIC_API_URL is "same-origin", which a release for phones doesn’t have: set it to the address of the backend.';
  }
  if (!/^https?:$/.test(URL.parse(address)?.protocol))
    return `EXPO_PUBLIC_API_URL is "${address}", which is no address: it begins with "https://".`;
  if (!browser && !dev && !address.startsWith('https:'))
    return 'EXPO_PUBLIC_API_URL begins with "http:", which phones refuse in a release: set it to an address with "https:".';
  return null;
};
