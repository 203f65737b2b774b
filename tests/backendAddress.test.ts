/*
 * Checks which backend address a build accepts, depending on its platform, on whether it is a
 * development build and on its data source.
 */
import { backendAddressFault } from '../scripts/backendAddress';

const page = { platform: 'web', dev: false };
const release = { platform: 'android', dev: false };
const development = { platform: 'android', dev: true };

test.each([
  [page, 'same-origin', /^usable$/],
  [page, 'http://localhost:8787', /^usable$/],
  [page, ' ', /missing/],
  [page, 'api.example.com', /no address/],
  [release, 'https://api.example.com/backend-api', /^usable$/],
  [release, undefined, /missing/],
  [release, 'same-origin', /same-origin/],
  [release, 'http://api.example.com', /https:/],
  [development, 'http://192.168.1.5:8787', /^usable$/],
  [development, 'same-origin', /^usable$/],
])('a build for %j with the backend at %s', (build, address, answer) => {
  // No fault is null, which becomes “usable” so that one pattern per row covers both outcomes. The
  // anchors keep a fault that merely contains that word from matching.
  expect(backendAddressFault({ EXPO_PUBLIC_API_URL: address }, build) ?? 'usable').toMatch(answer);
});

test('a build for memory needs no backend', () => {
  expect(backendAddressFault({ EXPO_PUBLIC_DATA_SOURCE: 'mock' }, release)).toBeNull();
});
