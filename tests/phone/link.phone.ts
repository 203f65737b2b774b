/*
 * Starts the app with the link instead of opening it later, so the link has to outlast the whole
 * sign-in. Back must then reach the list, which the test itself never opened.
 */
import assert from 'node:assert/strict';

import { phoneTest } from './phoneTest';

phoneTest(
  'a guest follows a link to an order, signs in, and goes back to the list of orders',
  { link: '/orders/1' },
  async (app) => {
    const { press, pressBack, fill, sees } = app;
    await fill('Email', 'demo@velmora.example');
    await press('Next');
    await press('I Fully Agree & Accept');
    await press('Next');
    await fill('Password', 'velmora2026');
    await press('Next');
    await sees('Order details');
    await pressBack();
    assert.equal(app.route(), 'orders/index');
  },
);
