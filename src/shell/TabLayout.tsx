import { useRoute } from 'expo-router';
import { sortRoutesWithInitial, useRouteNode } from 'expo-router/build/Route';
import { useNavigationState } from 'expo-router/build/react-navigation/core/useNavigationState';
import { Tabs } from 'expo-router/js-tabs';
import { StyleSheet, View } from 'react-native';
import { Extra } from '@/shell/Extra';
import { VelmoraConnectedNavigation } from '@/ui/navigation/VelmoraConnectedNavigation';

export const TAB_ITEMS = [
  { name: 'index', href: '/', title: 'Home' },
  { name: 'cart', href: '/cart', title: 'Cart' },
  { name: 'warehouse', href: '/warehouse', title: 'Warehouse' },
  { name: 'account', href: '/account', title: 'Me' },
];

/** The main pages. The bottom bar finds out by the path which button to highlight, not by the tab. */
export function TabLayout() {
  // The router's own order: with another one, it draws all pages a second time at the start.
  const pages = [...(useRouteNode()?.children ?? [])].sort(sortRoutesWithInitial('index'));
  const { key } = useRoute();
  // A page such as a product can open a tab on top of itself. Back then leads to that page, and otherwise home.
  const isFirst = useNavigationState(({ routes }) => routes[0]?.key === key);
  const shown = useNavigationState(({ routes }) => {
    const tabs = routes.find((page) => page.key === key)?.state;
    return tabs?.routes[tabs.index ?? 0]?.name;
  });
  return (
    <Tabs
      backBehavior={isFirst ? 'initialRoute' : 'none'}
      tabBar={() => (
        <View style={styles.bar}>
          <Extra>
            <VelmoraConnectedNavigation />
          </Extra>
        </View>
      )}
      screenOptions={({ route }) => {
        const title = TAB_ITEMS.find(({ name }) => name === route.name)?.title;
        const sceneStyle = [route.name !== 'index' && styles.aboveBar, route.name !== shown && BEHIND];
        return { headerShown: false, title, tabBarAccessibilityLabel: title, sceneStyle };
      }}
    >
      {/* Every page needs an entry here: from a page without one, the router leads home. */}
      {pages.map(({ route }) => (
        <Tabs.Screen key={route} name={route} />
      ))}
    </Tabs>
  );
}

/** A phone removes the other tabs from the screen. A browser would go on painting them, with all their animations. */
const BEHIND = { visibility: 'hidden' } as object;

/** The top of the bar is transparent beside the round button. Home scrolls behind it; the other pages end above it. */
const TRANSPARENT_HEIGHT = 18;

const styles = StyleSheet.create({
  bar: { marginTop: -TRANSPARENT_HEIGHT, pointerEvents: 'box-none' },
  aboveBar: { paddingBottom: TRANSPARENT_HEIGHT, backgroundColor: '#FFFFFF' },
});
