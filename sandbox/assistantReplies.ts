// What the assistant answers. It finds products by the words in their titles.
import type { AiMessage, AiSuggestedProduct } from '@/core/contracts/assistant';
import { quoteIn, retailPrice } from '@/core/rules/retailPricing';

import { goods, pricing, type Good } from './goods';
import { decimal } from './wire';

type Answer = Pick<AiMessage, 'text'> & Partial<AiMessage>;

export function answerTo(question: string, agent: string, pictures: string[]): Answer {
  if (question.includes('"productFound"')) return { text: recognise(question, pictures[0] ?? '') };
  if (agent === 'logistics') return { text: LOGISTICS };
  if (agent === 'support') return { text: SUPPORT };
  const products = matches(question).map(suggestion);
  if (products.length === 0)
    return { status: 'noResults', text: 'I found nothing like that. **Name the product** or a material, and I will look again.' };
  return { text: advice(products), products };
}

const LOGISTICS = `## How your parcel travels

**Air** takes 7 to 12 days and suits parcels under 3 kg. **Sea** takes 25 to 40 days and costs about a third.

Freight is charged by weight or by size, whichever is more. The warehouse measures your parcel before you pay.`;

const SUPPORT = `## Here is what you can do

Open the order and choose **Request a refund**. While an item is still with us, its price goes back to your wallet at once.

If that does not help, write to us under Messages.`;

function advice(products: AiSuggestedProduct[]): string {
  const lines = products.map(({ title, currency, price }) => `**${title}** for ${currency} ${price}`);
  return `## ${products.length === 1 ? 'One product fits' : 'These fit best'}\n\n${lines.join('\n')}\n\nPrices include the purchase, not the freight to you.`;
}

/** The products whose titles share the most words with the question. */
function matches(question: string): Good[] {
  const words = question.toLowerCase().match(/[a-z]{4,}|[\u4E00-\u9FFF]{2}/g) ?? [];
  const score = ({ title, titleZh, tags }: Good) => {
    const text = [title, titleZh, ...tags].join(' ').toLowerCase();
    return words.filter((word) => text.includes(word.replace(/s$/, ''))).length;
  };
  return goods()
    .filter((good) => good.status === 'ACTIVE' && score(good) > 0)
    .sort((a, b) => score(b) - score(a))
    .slice(0, 3);
}

function suggestion(good: Good): AiSuggestedProduct {
  const { id, title, imageUrl, shopName, priceMinor } = good;
  const price = retailPrice(priceMinor / 100, 'USD', quoteIn('USD', pricing)).priceMinor;
  return { id, title, imageUrl, shopName, price: decimal(price), currency: 'USD' };
}

/** The answer to a photo search. It can't look at the picture, so it chooses a product by the picture's length. */
function recognise(question: string, picture: string): string {
  const good = goods()[picture.length % goods().length];
  if (!good || !picture) return JSON.stringify({ productFound: false });
  const query = good.titleZh.split(' ')[0]?.slice(0, 20);
  const description = question.includes('Simplified Chinese') ? good.titleZh : good.title;
  return JSON.stringify({ productFound: true, query, description });
}
