/*
 * Checks that an outside link becomes a path without the parameters reserved for the app's own
 * pages.
 */
import { pathFromOutside } from '@/core/rules/outsideAddress';

// Names are compared after decoding, so `st%61te` is dropped too. Only the exact sign-in page
// keeps its `state`, not a path that merely ends like it.
test.each([
  ['velmora-native://orders?state=G11-S04', '/orders'],
  ['/orders?status=paid&st%61te=G11-S04&state=x#top', '/orders?status=paid#top'],
  ['velmora-native://orders?st\nate=G11-S04', '/orders'],
  ['velmora-native://messages/system?title=Account%20locked', '/messages/system'],
  ['velmora-native://product/auth/callback?state=G11-S04', '/product/auth/callback'],
  ['velmora-native://auth/callback?state=s&ticket=t', '/auth/callback?state=s&ticket=t'],
  ['velmora-native://product/cup', '/product/cup'],
  ['velmora-native:///', '/'],
])('%s opens %s', (link, path) => expect(pathFromOutside(link)).toBe(path));
