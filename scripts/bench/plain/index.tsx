/*
 * Draws a start page whose content is fixed, apart from one label. The only state is whether a dot
 * was pressed. The bench finds the first dot by its label "Press", clicks it, and waits until an
 * element labelled "Pressed" exists, so both labels must match the selectors there. The middle
 * part is the header of a list without rows, so the page also bears the cost of a FlashList.
 */
import { FlashList } from '@shopify/flash-list';
import { useState } from 'react';
import { Image, Pressable, ScrollView, Text, TextInput, View } from 'react-native';

/**
 * As many pictures, texts and buttons as the first screen of our app, without design. Only the dots below the banner do
 * something: a press names the first one "Pressed".
 */
export default function Page() {
  // This never returns to false, so a page can answer only one press. The bench opens a new page
  // for each round.
  const [pressed, setPressed] = useState(false);
  return (
    <View style={{ flex: 1 }}>
      <View style={row}>
        <Button pictures={3} />
        <Button />
      </View>
      <View style={row}>
        <Picture />
        <TextInput placeholder="Search" style={{ flex: 1 }} />
        <Button />
        <Button />
      </View>
      <FlashList
        data={[]}
        renderItem={null}
        ListHeaderComponent={
          <>
            <ScrollView horizontal>
              <Image source={PICTURE} style={{ width: 386, height: 240 }} />
              <Text>Banner</Text>
              <Text>Text of the banner</Text>
            </ScrollView>
            <View style={row}>
              {['first', 'second', 'third'].map((dot) => (
                <Pressable
                  key={dot}
                  role="button"
                  aria-label={dot !== 'first' ? dot : pressed ? 'Pressed' : 'Press'}
                  onPress={() => setPressed(true)}
                >
                  <Text>•</Text>
                </Pressable>
              ))}
            </View>
            {LINKS.map((links) => (
              <View key={links[0]} style={row}>
                {links.map((link) => (
                  <Button key={link} text={`Link ${link}`} />
                ))}
              </View>
            ))}
          </>
        }
      />
      <View style={row}>
        {TABS.map((tab) => (
          <Button key={tab} />
        ))}
      </View>
    </View>
  );
}

const TABS = [1, 2, 3, 4, 5];
/**
 * The first row reuses the numbers of the tabs, which gives "Link 1" to "Link 5" and then "Link 6"
 * to "Link 10". The first number of each row is its key, so these must differ.
 */
const LINKS = [TABS, [6, 7, 8, 9, 10]];
/**
 * The build of the plain app copies the product pictures into its public folder, which makes this
 * path work.
 */
const PICTURE = { uri: '/images/products/classic-canvas-sneakers.jpg' };
/**
 * Without `as const` the type of the direction would be any string, which a style doesn't accept.
 */
const row = { flexDirection: 'row' } as const;

const Picture = () => <Image source={PICTURE} style={{ width: 32, height: 32 }} />;

const Button = ({ pictures = 1, text }: { pictures?: number; text?: string }) => (
  <Pressable role="button" style={{ flex: 1 }} onPress={() => {}}>
    {Array.from({ length: pictures }, (_, index) => (
      <Picture key={index} />
    ))}
    {text && <Text>{text}</Text>}
  </Pressable>
);
