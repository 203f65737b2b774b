import { FlashList } from '@shopify/flash-list';
import { useEffect, useState } from 'react';
import { Image, Pressable, Text, View } from 'react-native';
import { type Product, read } from './grid';

/**
 * The smallest possible cart: as many rows as ours, with the same height, picture and buttons, but without any design,
 * swiping or texts for screen readers. The buttons do nothing.
 */
export default function Cart() {
  const [products, setProducts] = useState<Product[]>([]);
  useEffect(() => void read(1, 200).then(setProducts), []);
  return (
    <FlashList
      data={products}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => (
        <View style={{ height: 128, flexDirection: 'row' }}>
          <Button text="☐" />
          <Pressable onPress={doNothing}>
            <Image source={{ uri: item.primaryImageUrl }} style={{ width: 72, height: 72 }} />
            <Text>…</Text>
          </Pressable>
          <View style={{ flex: 1 }}>
            <Button text={item.titleEn} />
            <Button text={item.shopName} />
            <View style={{ flexDirection: 'row' }}>
              <Text style={{ flex: 1 }}>{item.minPrice}</Text>
              <Button text="−" />
              <Text>1</Text>
              <Button text="+" />
            </View>
          </View>
        </View>
      )}
    />
  );
}

export const Button = ({ text }: { text: string }) => (
  <Pressable onPress={doNothing}>
    <Text numberOfLines={2}>{text}</Text>
  </Pressable>
);

const doNothing = () => {};
