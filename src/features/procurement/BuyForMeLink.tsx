import { texts } from '@/core/rules/texts';
import { sharedProduct } from '@/features/procurement/request/purchaseForm';
import { LinkButton } from '@/ui/commerce/controls';
import { useTexts } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';

type Props = {
  to?: 'request' | 'orders';
  /** What the customer was looking for. A link in it begins the form. */
  wanted?: string;
};

/** We also buy what isn't in the shop. */
export function BuyForMeLink({ to = 'request', wanted = '' }: Props) {
  const text = useTexts(TEXTS);
  const open = () => {
    const product = sharedProduct(wanted);
    if (to === 'orders') openPage('/buy-for-me/orders');
    // one parameter, so that both are still there after a sign-in
    else openPage(product ? { pathname: '/buy-for-me', params: { link: `${product.link} ${product.title}` } } : '/buy-for-me');
  };
  return <LinkButton label={text[to]} onPress={open} />;
}

const TEXTS = texts({
  request: ['Buy for Me', '代购'],
  orders: ['View Buy for Me purchase orders', '查看代购订单'],
});
