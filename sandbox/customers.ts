// The customers of the shop. Their addresses and phone numbers are reserved for examples.
import type { AuthChannel } from '@/core/contracts/authFlow';

import type { Customer } from './rules';
import { keep, nextId } from './state';

export interface Account extends Customer {
  email: string | null;
  phone: string | null;
  password: string | null;
  /** The service that this customer can sign in with. */
  provider: string | null;
  /** Friends enter this code when they register. */
  invitationCode: string;
}

const shop = keep(() => ({
  accounts: [
    seeded('1', 'Demo Customer', 'demo@velmora.example', '+12025550101'),
    seeded('2', 'Lin Demo', 'lin@velmora.example', '+12025550102'),
  ],
}));

function seeded(id: string, displayName: string, email: string, phone: string): Account {
  return { id, displayName, email, phone, password: 'velmora2026', provider: null, invitationCode: `DEMO0${id}` };
}

export const accountOf = (customerId: string) => shop.accounts.find(({ id }) => id === customerId);

export function findAccount(by: AuthChannel | 'provider' | 'invitationCode', value: string): Account | undefined {
  return shop.accounts.find((account) => account[by] === value);
}

/** Always six characters. */
const codeOf = (id: string) => `VM${Number(id).toString(36).toUpperCase().padStart(4, '0')}`;

export function addAccount(fields: Partial<Account> & Pick<Account, 'displayName'>): Account {
  const id = nextId();
  const account = { id, email: null, phone: null, password: null, provider: null, invitationCode: codeOf(id), ...fields };
  shop.accounts.push(account);
  return account;
}
