import { FlashList } from '@shopify/flash-list';
import { useEffect, useState } from 'react';
import { Image, Text, useWindowDimensions, View } from 'react-native';

type Product = { id: string; titleEn: string; primaryImageUrl: string };

const PAGE = 12;

/** The smallest possible shop: pictures and titles of the same products, in the same number of pages. */
export default function Grid() {
  const [products, setProducts] = useState<Product[]>([]);
  useEffect(() => void read(1).then(setProducts), []);
  const readMore = async () => setProducts([...products, ...(await read(products.length / PAGE + 1))]);
  const size = useWindowDimensions().width / 2;
  return (
    <FlashList
      numColumns={2}
      data={products}
      keyExtractor={({ id }) => id}
      onEndReached={products.length > 0 ? readMore : undefined}
      renderItem={({ item }) => (
        <View testID="row" style={{ height: size + 100 }}>
          <Image alt={item.titleEn} source={{ uri: item.primaryImageUrl }} style={{ width: size, height: size }} />
          <Text>{item.titleEn}</Text>
        </View>
      )}
    />
  );
}

async function read(page: number): Promise<Product[]> {
  const answer = await fetch(`/public/catalog/search?page=${page}&size=${PAGE}`);
  return ((await answer.json()) as { rows: Product[] }).rows;
}
