import { displayCurrency, mobileSessionStore } from '@/backend/app/session';
import type { AccountHomeRepository } from '@/core/contracts/accountHome';
import type { RepositorySet } from '@/backend/repositories/httpRepositories';
import { useAccountStore } from '@/core/state/useStore';
import { useProfile } from '@/features/account/useProfile';
import { otherCurrency } from '@/features/account/wallet/useWalletSummary';
import { useFocused } from '@/ui/hooks/useFocused';
import { useLoad } from '@/ui/hooks/useLoad';

export type AccountRepositories = Pick<RepositorySet, 'account' | 'wallet' | 'memberActivity'>;
export type AccountHomeData = ReturnType<typeof useAccountHome>['data'];

/** Loads everything on the "Me" tab again on each visit. Each value appears as soon as it arrives. */
export function useAccountHome(repositories: AccountRepositories, home: AccountHomeRepository) {
  const { account, wallet: purse, memberActivity } = repositories;
  const isSignedIn = useSignedIn();
  const isShown = useFocused() && isSignedIn;
  const { data: person, error, loading, reload } = useProfile(account, isShown);
  const profile = { value: person, failed: !!error, loading, reload: () => void (isShown && reload()) };
  const wallet = useValue('wallet', () => purse.getSummary());
  const affiliate = useValue('affiliate', () => home.affiliate());
  const membership = useValue('membership', () => home.membership());
  const domestic = useValue('domestic', () => home.domestic());
  const international = useValue('international', () => home.international());
  const coupons = useValue('coupons', () => purse.getAvailableCouponCount());
  const history = useValue('history', () => memberActivity.listViews());
  const activity = useValue('activity', () => home.activityCounts());
  const unread = useValue('unread', () => home.unread());
  const all = [profile, wallet, affiliate, membership, domestic, international, coupons, history, activity, unread];
  // many wallets have only one currency, so the page doesn't report an error when this fails
  const otherWallet = useValue('other wallet', () => purse.getSummary(otherCurrency(displayCurrency())));
  const known = {
    profile: profile.value,
    wallet: wallet.value,
    otherWallet: otherWallet.value,
    affiliate: affiliate.value,
    membership: membership.value,
    domestic: domestic.value,
    international: international.value,
    coupons: coupons.value,
    views: history.value?.length,
    activity: activity.value,
    unread: unread.value,
  };
  // after the end of a session, what was loaded and what has failed are still there
  const data: Partial<typeof known> = isSignedIn ? known : {};
  return {
    data,
    loading: isSignedIn && all.some((one) => one.loading),
    failed: isSignedIn && all.some((one) => one.failed),
    reload: () => [...all, otherWallet].forEach((one) => one.reload()),
  };
}

function useValue<T>(name: string, load: () => Promise<T>) {
  // the backend converts amounts to the customer's currency
  const currency = useAccountStore(mobileSessionStore, (state) => `${state.currency} ${state.currencyPreferenceSet}`);
  const isSignedIn = useSignedIn();
  // after a change in the settings, everything waits until the customer comes back
  const enabled = useFocused() && isSignedIn;
  const options = { clearOnReload: true, isMoney: true, enabled } as const;
  const { data, error, loading, reload } = useLoad(['account home', name, currency], load, options);
  return { value: data, failed: !!error, loading, reload: () => void (enabled && reload()) };
}

export const useSignedIn = (): boolean => useAccountStore(mobileSessionStore, (state) => state.hasHydrated && !!state.customerId);
