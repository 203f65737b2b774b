/*
 * Draws a shop of two columns that grows by one page whenever the list nears its end. The products
 * live in the state of the component, and their number decides which page comes next. The cart and
 * the warehouse use the same request function, but pass a size that brings all their rows at once.
 */
import { FlashList } from '@shopify/flash-list';
import { router } from 'expo-router';
import { useEffect, useState } from 'react';
import { Image, Pressable, Text, useWindowDimensions } from 'react-native';

export type Product = { id: string; titleEn: string; shopName: string; minPrice: string; primaryImageUrl: string };

const PAGE = 12;

/** The smallest possible shop: picture, title and price of the same products, in the same number of pages. A press opens one. */
export default function Grid() {
  const [products, setProducts] = useState<Product[]>([]);
  useEffect(() => void read(1).then(setProducts), []);
  // With 24 products this asks for page 24 / 12 + 1 = 3. The new ones go behind the old ones, so
  // rows already drawn keep their place and key.
  const readMore = async () => setProducts([...products, ...(await read(products.length / PAGE + 1))]);
  const size = useWindowDimensions().width / 2;
  return (
    <FlashList
      numColumns={2}
      data={products}
      keyExtractor={({ id }) => id}
      onEndReached={products.length > 0 ? readMore : undefined}
      renderItem={({ item }) => (
        <Pressable onPress={() => router.push('/')} style={{ height: size + 100 }}>
          <Image alt={item.titleEn} source={{ uri: item.primaryImageUrl }} style={{ width: size, height: size }} />
          <Text>{item.titleEn}</Text>
          <Text>{item.minPrice}</Text>
        </Pressable>
      )}
    />
  );
}

export async function read(page: number, size = PAGE): Promise<Product[]> {
  const answer = await fetch(`/public/catalog/search?page=${page}&size=${size}`);
  return ((await answer.json()) as { rows: Product[] }).rows;
}
