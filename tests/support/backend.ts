import { startSandbox } from '../../sandbox/server';
import { createHttpClient } from '@/backend/client/http';
import { createSteering } from './steering';

/** A backend for one test file. `signIn` resets it and returns a client for the first demo customer. */
export function createBackend() {
  let sandbox: Awaited<ReturnType<typeof startSandbox>>;
  beforeAll(async () => {
    jest.spyOn(console, 'log').mockReturnValue();
    sandbox = await startSandbox();
  });
  afterAll(() => sandbox.close());

  return async function signIn(customerId = '1') {
    const steering = createSteering(sandbox.url);
    await steering.reset();
    const { accessToken } = await steering.signIn(customerId, 'Demo Customer');
    return {
      steering,
      url: sandbox.url,
      token: accessToken,
      client: createHttpClient({ baseUrl: sandbox.url, getToken: () => accessToken }),
    };
  };
}
