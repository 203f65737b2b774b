/*
 * Draws a long list of high rows from a single request. The rows take their buttons from the cart
 * and their products from the shop's request function, so a change to either also changes what is
 * measured here. Nothing loads on scrolling, because the state already holds the whole list after
 * the first answer.
 */
import { FlashList } from '@shopify/flash-list';
import { useEffect, useState } from 'react';
import { Image, Text, View } from 'react-native';
import { Button } from './cart';
import { type Product, read } from './grid';

/** The smallest possible warehouse, made like the cart. Each row has the same height, pictures and buttons as ours. */
export default function Warehouse() {
  const [products, setProducts] = useState<Product[]>([]);
  // The size of 1000 replaces the default of 12, and equals the number of parcels that the bench
  // seeds for our warehouse.
  useEffect(() => void read(1, 1000).then(setProducts), []);
  return (
    <FlashList
      data={products}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => (
        <View style={{ height: 258 }}>
          <View style={{ flexDirection: 'row' }}>
            <Button text="☐" />
            <Image source={{ uri: item.primaryImageUrl }} style={{ width: 72, height: 72 }} />
            <View style={{ flex: 1 }}>
              <Button text={item.titleEn} />
              <Text>{item.shopName}</Text>
              <Text>{item.minPrice}</Text>
            </View>
          </View>
          <View style={{ flexDirection: 'row' }}>
            <Image source={{ uri: item.primaryImageUrl }} style={{ width: 32, height: 32 }} />
            <Image source={{ uri: item.primaryImageUrl }} style={{ width: 32, height: 32 }} />
            <Button text="Storage" />
          </View>
          <Button text="Services" />
          <Button text="Details" />
        </View>
      )}
    />
  );
}
