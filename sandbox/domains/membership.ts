// The customer's level and points, and the invitation on shared screenshots.
import { accountOf } from '../customers';
import { routes } from '../router';
import { requireCustomer } from '../rules';
import { refuse } from '../wire';

export const membershipRoutes = routes({
  'GET /client/growth-center': (request) => {
    const isOld = requireCustomer(request).id === '1';
    return { member_level: isOld ? { name: 'Gold' } : null, points_balance: isOld ? 1280 : 0 };
  },

  'POST /client/screenshot-sharing/profile': (request) => {
    const { displayName, invitationCode: code } = accountOf(requireCustomer(request).id) ?? refuse(404, 404, 'No such customer');
    return {
      code,
      displayName,
      referralUrl: `https://www.velmora.example/register?invitationCode=${code}`,
      appUrl: `velmora-native://register?invitationCode=${code}`,
    };
  },
});
