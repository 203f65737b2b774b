/*
 * Draws plain lists of products, picked by the last part of the address. The shop loads page after
 * page as it is scrolled, while the cart and the warehouse get all their rows with one request.
 * Each list keeps its products in its own state, starts empty, and fills itself after the first
 * render through the same request function. FlashList then draws the rows near the screen.
 */
import { FlashList } from '@shopify/flash-list';
import { router, useLocalSearchParams } from 'expo-router';
import { useEffect, useState } from 'react';
import { Image, Pressable, Text, useWindowDimensions, View } from 'react-native';

type Product = { id: string; titleEn: string; shopName: string; minPrice: string; primaryImageUrl: string };

/**
 * Each list shows the same as one of ours, but has no design, no texts for screen readers and no swiping.
 */
export default function List() {
  const { list } = useLocalSearchParams();
  if (list === 'grid') return <Grid />;
  // Every name except "grid" and "cart" ends at the warehouse. The counts match what the bench
  // seeds for our lists: 200 for the cart and 1000 for the warehouse.
  return list === 'cart' ? <Rows count={200} draw={CartRow} /> : <Rows count={1000} draw={WarehouseRow} />;
}

const PAGE = 12;

/** The smallest possible shop: picture, title and price of the same products, in the same number of pages. A press opens one. */
function Grid() {
  const [products, setProducts] = useState<Product[]>([]);
  // `void` makes the effect return undefined, because React would take a returned promise for a
  // cleanup function.
  useEffect(() => void read(1).then(setProducts), []);
  // The next page follows from the number of products so far: 12 give 12 / 12 + 1 = 2, and 24 give
  // 3. This counts on full pages. An empty list would give page 1 again, so `onEndReached` stays
  // unset until the first products are there.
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

type RowProps = { product: Product };

/** As many rows as in our cart or warehouse. Each is as high as ours and has the same pictures and buttons, which do nothing. */
function Rows({ count, draw: Row }: { count: number; draw(props: RowProps): React.ReactNode }) {
  const [products, setProducts] = useState<Product[]>([]);
  // Here the count is the size of the page, so page 1 is the whole list and nothing is left to
  // load at its end.
  useEffect(() => void read(1, count).then(setProducts), [count]);
  return <FlashList data={products} keyExtractor={({ id }) => id} renderItem={({ item }) => <Row product={item} />} />;
}

const CartRow = ({ product }: RowProps) => (
  <View style={{ height: 128, flexDirection: 'row' }}>
    <Button text="☐" />
    <Pressable onPress={doNothing}>
      <Picture product={product} size={72} />
      <Text>…</Text>
    </Pressable>
    <View style={{ flex: 1 }}>
      <Button text={product.titleEn} />
      <Button text={product.shopName} />
      <View style={{ flexDirection: 'row' }}>
        <Text style={{ flex: 1 }}>{product.minPrice}</Text>
        <Button text="−" />
        <Text>1</Text>
        <Button text="+" />
      </View>
    </View>
  </View>
);

/**
 * One product supplies all three pictures of a row, so they share one address and differ only in
 * size.
 */
const WarehouseRow = ({ product }: RowProps) => (
  <View style={{ height: 258 }}>
    <View style={{ flexDirection: 'row' }}>
      <Button text="☐" />
      <Picture product={product} size={72} />
      <View style={{ flex: 1 }}>
        <Button text={product.titleEn} />
        <Text>{product.shopName}</Text>
        <Text>{product.minPrice}</Text>
      </View>
    </View>
    <View style={{ flexDirection: 'row' }}>
      <Picture product={product} size={32} />
      <Picture product={product} size={32} />
      <Button text="Storage" />
    </View>
    <Button text="Services" />
    <Button text="Details" />
  </View>
);

const Picture = ({ product, size }: RowProps & { size: number }) => (
  <Image source={{ uri: product.primaryImageUrl }} style={{ width: size, height: size }} />
);

/**
 * A long title is cut after two lines, since the rows have a fixed height and don't grow with it.
 */
const Button = ({ text }: { text: string }) => (
  <Pressable onPress={doNothing}>
    <Text numberOfLines={2}>{text}</Text>
  </Pressable>
);

const doNothing = () => {};

/**
 * The address has no host, so in a browser the request goes to the server that delivered the page.
 */
async function read(page: number, size = PAGE): Promise<Product[]> {
  const answer = await fetch(`/public/catalog/search?page=${page}&size=${size}`);
  return ((await answer.json()) as { rows: Product[] }).rows;
}
