import { texts } from '@/core/rules/texts';
import { LinkButton } from '@/ui/commerce/controls';
import { useTexts } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';

/** For empty pages: we also buy what isn't in the shop. */
export function BuyForMeLink({ to = 'request' }: { to?: 'request' | 'orders' }) {
  const text = useTexts(TEXTS);
  return <LinkButton label={text[to]} onPress={() => openPage(to === 'orders' ? '/buy-for-me/orders' : '/buy-for-me')} />;
}

const TEXTS = texts({
  request: ['Buy for Me', '代购'],
  orders: ['View Buy for Me purchase orders', '查看代购订单'],
});
