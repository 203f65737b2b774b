import { accountStates } from '@/features/states/accountStates';
import { purchasesStates } from '@/features/states/purchasesStates';
import { shoppingStates } from '@/features/states/shoppingStates';
import { warehouseStates } from '@/features/states/warehouseStates';
import type { Path } from '@/ui/navigation/openPage';

export type StateTone = 'neutral' | 'info' | 'success' | 'warning' | 'danger';
export type StateAction = { label: string; href: Path };

/** How a page was designed for an error, an empty list, a wait or a confirmation. All amounts and numbers are invented. */
export type VelmoraStatePage = {
  /** Such as "G03-S04": the fourth state of group 3. */
  id: string;
  group: number;
  name: string;
  /** The page that has this state. */
  baseRoute: string;
  presentation: 'page' | 'sheet';
  /** The chosen button of the bottom bar. Null without a bar. */
  nav: 'home' | 'cart' | 'warehouse' | 'affiliate' | 'me' | null;
  tone: StateTone;
  icon: keyof typeof STATE_ICONS;
  eyebrow: string;
  /** What the customer searched for. */
  query?: string;
  title: string;
  description: string;
  status?: string;
  facts?: { label: string; value: string; tone?: StateTone }[];
  details?: string[];
  notice?: string;
  primaryAction: StateAction;
  secondaryActions?: StateAction[];
};

export const STATE_ICONS = {
  alert: 'error-outline',
  bell: 'notifications-none',
  cart: 'shopping-cart',
  check: 'check-circle',
  clock: 'schedule',
  heart: 'favorite-border',
  inbox: 'mark-email-read',
  link: 'link',
  lock: 'lock-outline',
  package: 'inventory-2',
  receipt: 'receipt-long',
  search: 'search',
  shield: 'verified-user',
  ticket: 'confirmation-number',
  wallet: 'account-balance-wallet',
} as const;

export const VELMORA_STATE_PAGES: readonly VelmoraStatePage[] = [
  ...shoppingStates,
  ...purchasesStates,
  ...warehouseStates,
  ...accountStates,
];

const byId = new Map(VELMORA_STATE_PAGES.map((state) => [state.id, state]));

export const getVelmoraStatePage = (id: string | undefined): VelmoraStatePage | undefined => byId.get(id ?? '');
