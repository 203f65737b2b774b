/*
 * Lists the account's tools and help pages as rows that open a destination, some with a count.
 * `ToolRows` takes most counts from the loaded account data, but the number of favorites from the
 * wishlist store. `HelpRows` needs no data.
 */
import { accountCopy } from '@/features/account/home/copy';
import { Section } from '@/features/account/home/Section';
import type { AccountHomeData } from '@/features/account/home/useAccountHome';
import { useOpenDestination } from '@/features/account/home/useOpenDestination';
import { AccountRow } from '@/features/account/kit';
import { mobileWishlistStore, useCommerceStore } from '@/core/state/commerceStores';
import { useTexts } from '@/ui/hooks/useTexts';

export function ToolRows({ data }: { data: AccountHomeData }) {
  const text = useTexts(accountCopy);
  const open = useOpenDestination();
  // the phone keeps the wishlist, also for guests
  const favorites = useCommerceStore(mobileWishlistStore, (state) => state.productIds.length);
  // These are undefined when they haven't been loaded, and the rows then get no count. `favorites`
  // doesn't depend on this data, so it remains available when the request fails.
  const { coupons, views, activity } = data;
  // Favorites are the only row here opened with `forGuests`, which matches a wishlist that exists
  // without an account. `last` marks the closing row and has to move along when a row is added
  // after it.
  return (
    <Section title={text.tools}>
      <AccountRow icon="address" label={text.addresses} onPress={() => open('/shipping-addresses')} />
      <AccountRow icon="ticket" label={text.coupons} count={coupons} onPress={() => open('/wallet/coupons')} />
      <AccountRow icon="clock" label={text.history} count={views} onPress={() => open('/history')} />
      <AccountRow icon="heart" label={text.favorites} count={favorites} onPress={() => open('/wishlist', { forGuests: true })} />
      <AccountRow icon="star" label={text.stores} count={activity?.stores} onPress={() => open('/account/stores')} />
      <AccountRow icon="review" label={text.reviews} count={activity?.reviews} onPress={() => open('/account/reviews')} />
      <AccountRow icon="buyForMe" label={text.buyForMe} onPress={() => open('/buy-for-me')} />
      <AccountRow last icon="forwarding" label={text.forwarding} onPress={() => open('/forwarding')} />
    </Section>
  );
}

export function HelpRows() {
  const text = useTexts(accountCopy);
  const open = useOpenDestination();
  // The help center is open to guests, while the support cases are opened without `forGuests`,
  // like the other member pages.
  return (
    <Section title={text.helpSupport}>
      <AccountRow icon="help" label={text.help} onPress={() => open('/help-center', { forGuests: true })} />
      <AccountRow last icon="headset" label={text.cases} onPress={() => open('/messages?channel=consult')} />
    </Section>
  );
}
