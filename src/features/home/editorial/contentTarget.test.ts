import { homeContentTarget } from './contentTarget';

const target = (linkUrl: string, linkType: 'internal' | 'external' = 'internal') => homeContentTarget({ linkUrl, linkType });

test.each([
  [' /search?q=%20shoes%20&platform=JD ', { href: '/search?q=%20shoes%20&platform=JD', external: false, keyword: 'shoes' }],
  ['/search', { href: '/search', external: false, keyword: '' }],
  ['/help-center/faq_1', { href: '/help-center/faq_1', external: false }],
  ['/product/A-b_9', { href: '/product/A-b_9', external: false }],
])('%s opens a page of the app', (link, expected) => {
  expect(target(link)).toEqual(expected);
});

test('accepts a complete https address of another site', () => {
  expect(target('https://velmora.example/a?b#c', 'external')).toEqual({ href: 'https://velmora.example/a?b#c', external: true });
});

test.each([
  '',
  '/search#top',
  '/product/abc?ref=1',
  '/product/abc/',
  '/product/a/b',
  '/checkout',
  'search?q=a',
  '//elsewhere.example/product/abc',
  '/\\elsewhere.example/search',
  'https://elsewhere.example/search',
  'javascript:alert(1)',
])('%s opens nothing', (link) => {
  expect(target(link)).toBeUndefined();
});

test.each(['HTTPS://velmora.example', 'https://me:secret@velmora.example', '/search?q=a', 'http://velmora.example', 'https://'])(
  '%s leads nowhere outside',
  (link) => {
    expect(target(link, 'external')).toBeUndefined();
  },
);
