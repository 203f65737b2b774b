import { WHATSAPP_CHAT_BASE_URL } from '@/backend/app/settings';
import type { SupportChannel } from '@/core/contracts/content';

/** The address that opens a support channel. Undefined for a name that the customer has to look up, as in WeChat. */
export function supportHref({ channelType, value }: Pick<SupportChannel, 'channelType' | 'value'>): string | undefined {
  const address = value.trim();
  if (!address) return undefined;
  if (/^https:\/\//i.test(address)) return address;
  if (channelType === 'email') return `mailto:${address}`;
  if (channelType === 'phone') return `tel:${address.replace(/[^\d+]/g, '')}`;
  return channelType === 'whatsapp' ? WHATSAPP_CHAT_BASE_URL + address.replace(/\D/g, '') : undefined;
}
