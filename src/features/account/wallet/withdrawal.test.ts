import { createLatest } from '@/core/async/latest';
import type { WalletSummary, WalletWithdrawal, WalletWithdrawalRequest } from '@/core/contracts/wallet';
import { createMemoryStorage } from '@/core/state/storage';
import { createUnsettled } from '@/features/account/wallet/unsettled';
import { createWithdrawal } from '@/features/account/wallet/withdrawal';

function setUp() {
  const phone = createMemoryStorage();
  const made: WalletWithdrawal[] = [];
  const withdraw = jest.fn(async ({ idempotencyKey, amountMinor }: WalletWithdrawalRequest) => {
    made.push({ reference: idempotencyKey, amountMinor, status: 'processing' } as WalletWithdrawal);
    return {} as WalletSummary;
  });
  const open = () => {
    const unsettled = createUnsettled('withdrawal', '1', phone);
    const { submit } = createWithdrawal({ wallet: { withdraw, listWithdrawals: async () => made }, unsettled });
    return (amountMinor: number) => submit({ amountMinor, account: ' 12 34 ', currency: 'USD' }, createLatest().begin());
  };
  return { phone, open, made, withdraw };
}

const offline = () => Promise.reject(new Error('offline'));

test('a request that arrives late counts, and no second withdrawal is made, also after a restart of the app', async () => {
  const { open, made, withdraw } = setUp();
  withdraw.mockImplementationOnce(offline);
  await expect(open()(5000)).rejects.toThrow('offline');
  const [late] = withdraw.mock.calls[0]!;
  expect(late.destination).toBe('bank-account:12 34');
  made.push({ reference: late.idempotencyKey, amountMinor: 5000, status: 'processing' } as WalletWithdrawal);
  const submit = open();
  await expect(submit(3000)).rejects.toMatchObject({ made: { amountMinor: 5000 } });
  expect(withdraw).toHaveBeenCalledTimes(1);
  await submit(3000);
  expect(made.map(({ amountMinor }) => amountMinor)).toEqual([5000, 3000]);
});

test('nothing is sent when the phone can’t store the key', async () => {
  const { phone, open, withdraw } = setUp();
  phone.setItem = offline;
  await expect(open()(5000)).rejects.toThrow('NOT_STORED');
  expect(withdraw).not.toHaveBeenCalled();
});

test('a refused request keeps its key, and one that the bank has sent back doesn’t', async () => {
  const { open, made, withdraw } = setUp();
  const submit = open();
  withdraw.mockImplementationOnce(offline);
  await expect(submit(5000)).rejects.toThrow('offline');
  withdraw.mockImplementationOnce(offline);
  await expect(submit(4000)).rejects.toThrow('offline');
  const [first, second] = withdraw.mock.calls.map(([{ idempotencyKey }]) => idempotencyKey);
  expect(second).toBe(first);
  made.push({ reference: first, amountMinor: 5000, status: 'failed' } as WalletWithdrawal);
  await submit(4000);
  expect(withdraw.mock.lastCall?.[0].idempotencyKey).not.toBe(first);
});
