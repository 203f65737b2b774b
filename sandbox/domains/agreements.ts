// Published policies, and the versions that each customer has accepted.
import { policies, publish } from '../policies';
import { routes } from '../router';
import { requireCustomer, requireText } from '../rules';
import { keep, keepForEach, nextId, scenario } from '../state';
import { refuse } from '../wire';

/**
 * Holds one shared list of policies and, for each customer, the consents given so far. Clients
 * read a policy by its code but accept it by its id. The new-terms scenario raises a version in
 * the shared list, which leaves existing consents at their old version.
 */
const published = keep(() => ({ policies: policies() }));

const consentsOf = keepForEach(() => ({ given: [] as ReturnType<typeof consent>[] }));

export const agreementRoutes = routes({
  'GET /public/agreements/:code': ({ params, query }) => {
    const policy = published.policies.find(({ code }) => code === params.code);
    // An unknown code gives null here, while accepting an unknown id is refused with 404.
    return policy ? publish(policy, query.get('language') ?? 'en-US') : null;
  },

  'GET /client/storefront/consents': (request) => consentsOf(requireCustomer(request).id).given,

  'POST /client/storefront/consents': (request) => {
    const { given } = consentsOf(requireCustomer(request).id);
    const agreementId = requireText(request.body, 'agreementId');
    const policy = published.policies.find(({ id }) => id === agreementId) ?? refuse(404, 404, 'No such agreement');
    const accepted = consent(policy);
    // The latest consent comes first. Accepting again adds another entry and keeps the older one.
    given.unshift(accepted);
    return accepted;
  },
});

/** The text that the customer accepted, in English. */
export function agreementOf(agreementId: unknown) {
  const policy = published.policies.find(({ id }) => id === agreementId);
  return policy ? publish(policy, 'en-US') : null;
}

/**
 * Copies the version number at this moment: a consent to version 1 still says 1 after the policy
 * moves to 2.
 */
const consent = ({ id, code, versionNo }: (typeof published.policies)[number]) => ({
  id: nextId(),
  agreementId: id,
  agreementCode: code,
  agreementVersion: versionNo,
  action: 'ACCEPT',
  consentedAt: new Date().toISOString(),
});

/** Publishes a new version that nobody has accepted yet: `{"code": "VLM-FST-007"}` */
scenario('new-terms', ({ code }) => {
  const policy = published.policies.find((known) => known.code === code) ?? refuse(404, 404, 'No such agreement');
  policy.versionNo += 1;
});
