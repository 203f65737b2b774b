/*
 * Checks that a repository behind onFirstCall loads lazily, shares one load between calls and
 * recovers after a failed load.
 */
import { onFirstCall } from './onFirstCall';

test('loads the code once, with the first call, and again after a failure', async () => {
  const read = jest.fn(async (id: string) => `record ${id}`);
  const load = jest.fn(async () => ({ read }));
  load.mockRejectedValueOnce(new Error('offline'));
  const repository = onFirstCall(load);
  expect(await repository).toBe(repository);
  expect(load).not.toHaveBeenCalled();

  await expect(repository.read('1')).rejects.toThrow('offline');
  expect(await Promise.all([repository.read('1'), repository.read('2')])).toEqual(['record 1', 'record 2']);
  // The first load failed; the second served both parallel reads.
  expect(load).toHaveBeenCalledTimes(2);
  expect(repository.read).toBe(repository.read);
});
