/*
 * Fills the sandbox scene by scene before the walk, because `openEveryPage` takes its paths from
 * the sandbox.
 */
import { openEveryPage } from './everyPage';
import { phoneTest } from './phoneTest';

const customer = { id: '1', name: 'Demo Customer' };

phoneTest('opens every page for a customer who has something everywhere', { customer }, async (app) => {
  for (const scene of ['past', 'me', 'cart', 'wallet', 'storage', 'forwarding', 'conversations']) await app.sandbox.seed(scene);
  await openEveryPage(app);
});
