/*
 * Checks that only the scheme at the start changes, in capitals too, and never a later "http:".
 */
import { overHttps } from './image';

test.each([
  ['HTTP://cdn.example.com/1.jpg?from=http://a.example', 'https://cdn.example.com/1.jpg?from=http://a.example'],
  ['file:///photos/http:1.jpg', 'file:///photos/http:1.jpg'],
])('a release loads "%s" from "%s"', (uri, loaded) => {
  expect(overHttps({ uri, headers: {} })).toEqual({ uri: loaded, headers: {} });
});
