import type { PurchasePlatform } from '@/core/contracts/purchasing';
import { secureUrl } from '@/core/rules/secureUrl';

/** The hosts of product pages. The marketplaces have other hosts for shops and searches. */
const PRODUCT_HOSTS = new Map<string, PurchasePlatform>([
  ['detail.1688.com', '1688'],
  ['item.taobao.com', 'taobao'],
]);

export function classifyPurchaseUrl(link: string): PurchasePlatform {
  const url = secureUrl(link);
  if (!url) throw new Error('INVALID_LINK');
  const platform = PRODUCT_HOSTS.get(url.hostname);
  if (!platform) throw new Error('UNSUPPORTED_PLATFORM');
  return platform;
}
