import { StyleSheet } from 'react-native';
import type { CartLine } from '@/core/contracts/cart';
import { texts } from '@/core/rules/texts';
import { checkoutCopy } from '@/features/checkout/copy';
import { Notice } from '@/ui/commerce/controls';
import { useTexts } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';

type Props = {
  line: CartLine | undefined;
  /** The customer's last order may exist, and then it has perhaps taken the last pieces. */
  mayBeOrdered: boolean;
};

/** Says which item can't be ordered, and leads to the cart, where the customer can change it, or to their last order. */
export function Shortage({ line, mayBeOrdered }: Props) {
  const text = useTexts(TEXTS);
  const { returnToCart, orders } = useTexts(checkoutCopy);
  const explain = () => {
    if (!line) return text.other;
    const isGone = line.unavailable === true || line.available === 0;
    const what = isGone ? text.soldOut(shortTitle(line)) : text.few(shortTitle(line), line.available);
    return what + (mayBeOrdered ? text.mayBeOrdered : text.notOrdered);
  };
  const [label, path] = mayBeOrdered ? [orders, '/orders' as const] : [returnToCart, '/cart' as const];
  return <Notice message={explain()} retryLabel={label} onRetry={() => openPage(path)} style={styles.notice} />;
}

/** Sellers put all that a customer could search for into a title. Chinese titles have spaces between the parts. */
const shortTitle = ({ title }: CartLine): string => {
  const [name = ''] = title.split(/[,，]|\s(?=[\u4E00-\u9FFF])/);
  return name.length > 40 ? `${name.slice(0, 39).trimEnd()}…` : name;
};

const TEXTS = texts({
  soldOut: [(name: string) => `“${name}” is sold out.`, (name) => `“${name}”已缺货，`],
  few: [(name: string, left: number) => `Only ${left} left of “${name}”.`, (name, left) => `“${name}”仅剩 ${left} 件，`],
  notOrdered: [' Nothing was ordered.', '尚未下单。'],
  mayBeOrdered: [' Your last order may have it.', '上一笔订单可能已包含该商品。'],
  other: ['Adjust unavailable items or deselect them to continue.', '请调整缺货商品数量或取消勾选后继续。'],
});

const styles = StyleSheet.create({ notice: { margin: 0 } });
