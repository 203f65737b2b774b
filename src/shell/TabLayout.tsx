import { Tabs } from 'expo-router/js-tabs';
import { VelmoraConnectedNavigation } from '@/ui/navigation/VelmoraConnectedNavigation';

export const TAB_ITEMS = [
  { name: 'index', href: '/', title: 'Home' },
  { name: 'cart', href: '/cart', title: 'Cart' },
  { name: 'warehouse', href: '/warehouse', title: 'Warehouse' },
  { name: 'account', href: '/account', title: 'Me' },
];

export function TabLayout() {
  return (
    <Tabs screenOptions={{ headerShown: false }} tabBar={() => <VelmoraConnectedNavigation />}>
      {TAB_ITEMS.map(({ name, title }) => (
        <Tabs.Screen key={name} name={name} options={{ title, tabBarAccessibilityLabel: title }} />
      ))}
      <Tabs.Screen name="affiliate" options={{ href: null }} />
      <Tabs.Screen name="shop" options={{ href: null }} />
    </Tabs>
  );
}
