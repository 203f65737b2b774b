/*
 * Checks supportHref against a table of channel, raw value and expected link, one test for each
 * row.
 */
import type { SupportChannelType } from '@/core/contracts/content';
import { supportHref } from './supportLinks';

// The rows also fix the order of the checks: blank values stop first, then an https address wins
// whatever its channel or capitals, while plain http gives no link for a website.
test.each<[SupportChannelType, string, string | undefined]>([
  ['phone', ' +1 (213) 555-0188 ', 'tel:+12135550188'],
  ['whatsapp', '+1 213-555-0188', 'https://wa.me/12135550188'],
  ['email', 'help@velmora.example', 'mailto:help@velmora.example'],
  ['wechat', 'HTTPS://chat.example/velmora', 'HTTPS://chat.example/velmora'],
  ['wechat', 'velmora-support', undefined],
  ['website', 'http://velmora.example', undefined],
  ['email', ' ', undefined],
])('%s %j', (channelType, value, href) => expect(supportHref({ channelType, value })).toBe(href));
