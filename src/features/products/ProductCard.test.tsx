/*
 * Renders single cards and compares the texts they show, in order, with what each mix of product
 * facts and look should give. It also presses the two buttons of a card to see that each calls its
 * own handler.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import type { Product } from '@/core/contracts/catalog';
import { HomeProductCard } from './ProductCard';

const cup = { id: '5', title: 'Cup', imageUrl: 'cup.jpg', imageKey: 'home', priceMinor: 8000, currency: 'USD', tags: [] };

type Look = { compact?: boolean; currencyFirst?: boolean; merchant?: boolean };

const show = (facts: Partial<Product>, look: Look = {}, onOpen = jest.fn(), onAdd = jest.fn()) =>
  render(<HomeProductCard {...look} product={{ ...cup, ...facts } as Product} width={180} onOpen={onOpen} onAdd={onAdd} />);

/**
 * Skips texts that are empty or only spaces, so placeholders that merely hold a line's height
 * don't count.
 */
const texts = () => screen.getAllByText(/[^ ]/).map((text) => text.props.children);

// A drop from 10000 to 8000 gives -20%. An original price equal to the current one shows no sale,
// and a product priced in CNY shows no second price.
test.each<[Partial<Product>, Look, string[]]>([
  [{ referencePriceCnyMinor: 56000 }, {}, ['¥560.00', '$80.00']],
  [{ referencePriceCnyMinor: 56000 }, { currencyFirst: true }, ['$80.00', '¥560.00']],
  [{ referencePriceCnyMinor: 56000, currency: 'CNY' }, { currencyFirst: true }, ['¥80.00']],
  [{ originalPriceMinor: 8000 }, {}, ['$80.00']],
  [{ originalPriceMinor: 10000, referencePriceCnyMinor: 56000 }, {}, ['-20% Sale', '$100.00', '¥560.00', '$80.00']],
  [{ originalPriceMinor: 8001 }, {}, ['-0% Sale', '$80.01', '$80.00']],
  [{ originalPriceMinor: 10000 }, { compact: true }, ['$100.00', '$80.00']],
  [{ originalPriceMinor: 10000, tags: ['sale', 'NEW'] }, { merchant: true }, ['New', '-20% Sale', '$80.00']],
  [{ rating: 5 }, {}, ['5.0', '$80.00']],
  [{ rating: 5 }, { compact: true }, ['$80.00']],
])('a product with %j and the look %j shows %j', async (facts, look, said) => {
  await show(facts, look);
  // The title and the verified label are taken out, so the rows list only what varies.
  expect(texts().filter((text) => !['Cup', 'Velmora Verified'].includes(text))).toEqual(said);
});

test('the card opens the product, and its button opens the options', async () => {
  const [onOpen, onAdd] = [jest.fn(), jest.fn()];
  await show({}, {}, onOpen, onAdd);
  await fireEvent.press(screen.getByRole('button', { name: 'Cup' }));
  expect([onOpen.mock.calls.length, onAdd.mock.calls.length]).toEqual([1, 0]);
  await fireEvent.press(screen.getByRole('button', { name: 'Choose options for Cup' }));
  expect([onOpen.mock.calls.length, onAdd.mock.calls.length]).toEqual([1, 1]);
});
