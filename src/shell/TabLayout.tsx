import { Tabs } from 'expo-router/js-tabs';
import { VelmoraConnectedNavigation } from '@/ui/navigation/VelmoraConnectedNavigation';

export const TAB_ITEMS = [
  { name: 'index', href: '/', title: 'Home' },
  { name: 'cart', href: '/cart', title: 'Cart' },
  { name: 'warehouse', href: '/warehouse', title: 'Warehouse' },
  { name: 'account', href: '/account', title: 'Me' },
];

/** The pages beside each other. The bar goes by the path, so the others of the group need no tab of their own. */
export function TabLayout() {
  return (
    <Tabs
      tabBar={() => <VelmoraConnectedNavigation />}
      screenOptions={({ route }) => {
        const title = TAB_ITEMS.find(({ name }) => name === route.name)?.title;
        return { headerShown: false, title, tabBarAccessibilityLabel: title };
      }}
    />
  );
}
