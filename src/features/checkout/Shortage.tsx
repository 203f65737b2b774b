import { StyleSheet } from 'react-native';
import type { CartLine } from '@/core/contracts/cart';
import { texts } from '@/core/rules/texts';
import { checkoutCopy } from '@/features/checkout/copy';
import { Notice } from '@/ui/commerce/controls';
import { useTexts } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';

/** Says which item can't be ordered, and leads to the cart, where the customer can change it. */
export function Shortage({ line }: { line: CartLine | undefined }) {
  const text = useTexts(TEXTS);
  const { returnToCart } = useTexts(checkoutCopy);
  const explain = () => {
    if (!line) return text.other;
    const isGone = line.unavailable === true || line.available === 0;
    return isGone ? text.soldOut(shortTitle(line)) : text.few(shortTitle(line), line.available);
  };
  return <Notice message={explain()} retryLabel={returnToCart} onRetry={() => openPage('/cart')} style={styles.notice} />;
}

/** Sellers put all that a customer could search for into a title. Chinese titles have spaces between the parts. */
const shortTitle = ({ title }: CartLine): string => {
  const [name = ''] = title.split(/[,，]|\s(?=[\u4E00-\u9FFF])/);
  return name.length > 40 ? `${name.slice(0, 39).trimEnd()}…` : name;
};

const TEXTS = texts({
  soldOut: [(name: string) => `“${name}” is sold out. Nothing was ordered.`, (name) => `“${name}”已缺货，尚未下单。`],
  few: [
    (name: string, left: number) => `Only ${left} left of “${name}”. Nothing was ordered.`,
    (name, left) => `“${name}”仅剩 ${left} 件，尚未下单。`,
  ],
  other: ['Adjust unavailable items or deselect them to continue.', '请调整缺货商品数量或取消勾选后继续。'],
});

const styles = StyleSheet.create({ notice: { margin: 0 } });
