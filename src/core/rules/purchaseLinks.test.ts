/*
 * Checks which product links are accepted, and which of two error codes the others get.
 */
import { classifyPurchaseUrl } from '@/core/rules/purchaseLinks';

// The port isn't part of the hostname, so 8443 makes no difference.
test.each([
  [' https://DETAIL.1688.com/offer/1.html?spm=2 ', '1688'],
  ['https://detail.1688.com:8443/offer/1.html', '1688'],
  ['https://item.taobao.com/item.htm?id=1', 'taobao'],
])('%j is bought on %s', (link, platform) => expect(classifyPurchaseUrl(link)).toBe(platform));

// The host must match a whole entry: the bare domain, a final dot or a longer name is a valid
// link, but not a supported one.
test.each([
  ['http://detail.1688.com/offer/1.html', 'INVALID_LINK'],
  ['https://me@detail.1688.com/offer/1.html', 'INVALID_LINK'],
  ['detail.1688.com/offer/1.html', 'INVALID_LINK'],
  ['a red dress', 'INVALID_LINK'],
  ['https://1688.com/', 'UNSUPPORTED_PLATFORM'],
  ['https://detail.1688.com./offer/1.html', 'UNSUPPORTED_PLATFORM'],
  ['https://detail.1688.com.example/offer/1.html', 'UNSUPPORTED_PLATFORM'],
])('%j fails with %s', (link, code) => expect(() => classifyPurchaseUrl(link)).toThrow(code));
