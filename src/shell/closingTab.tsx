import { useRoute } from 'expo-router';
import { useNavigationState } from 'expo-router/build/react-navigation/core/useNavigationState';
import type { ComponentType } from 'react';

/**
 * A tab without a button in the bottom bar. It closes when another tab is chosen, so that every link to it starts with
 * the search in the link, not with the customer's last one. It stays while a page covers the tabs.
 */
export const closingTab = (Screen: ComponentType) =>
  function ClosingTab() {
    const { key } = useRoute();
    const isChosen = useNavigationState(({ routes, index }) => routes[index]?.key === key);
    return isChosen ? <Screen /> : null;
  };
