// The customer's level and points, and the invitation on shared screenshots.
import { accountOf } from '../customers';
import { both } from '../languages';
import { routes } from '../router';
import { requireCustomer } from '../rules';
import { keepForEach } from '../state';
import { refuse } from '../wire';

/** A new customer has no level. */
export const membershipOf = keepForEach((customerId) => ({
  level: customerId === '1' ? both('Gold', '金卡') : null,
  points: customerId === '1' ? 1280 : 0,
}));

export const membershipRoutes = routes({
  'GET /client/growth-center': (request) => {
    const { level, points } = membershipOf(requireCustomer(request).id);
    // A customer without a level gets null for `member_level`, not an object with an empty name.
    return { member_level: level && { name: level }, points_balance: points };
  },

  'POST /client/screenshot-sharing/profile': (request) => {
    // The account is looked up separately and may be absent, so the refusal has to come before the
    // fields are taken out. The same invitation code then goes into the web link and the app link,
    // which must stay in step.
    const { displayName, invitationCode: code } = accountOf(requireCustomer(request).id) ?? refuse(404, 404, 'No such customer');
    return {
      code,
      displayName,
      referralUrl: `https://www.velmora.example/register?invitationCode=${code}`,
      appUrl: `velmora-native://register?invitationCode=${code}`,
    };
  },
});
