/*
 * Goes through the ways into an account: registration, password, another service, reset link and
 * staff link, and back in after a session has ended. The journeys share a few helpers that fill
 * the login form, solve the slider puzzle and read codes from the sandbox. Faults and seeds are
 * set before the step that meets them. Results are checked on the screen, in the recorded requests
 * and in the session that the browser stores.
 */
import assert from 'node:assert/strict';
import { existsSync } from 'node:fs';

import { type App, journey } from './support/app';

/** A text on the first screen, which opens after signing in. */
const SHOP = 'Product Highlights';

const demo = { email: 'demo@velmora.example', password: 'velmora2026' };

journey('a new customer chooses their country, registers and stays signed in', { onboarded: false }, async (app) => {
  const { open, press, fill, sees } = app;
  await open('/');
  await press('button', 'Close Location Services');
  await press('button', /^Select Country/);
  await fill('Search Country / Region', 'china');
  // The country also decides the language: the session is expected to have zh-CN at the end.
  await press('radio', 'China +86');
  await sees('简体中文');
  await press('button', /^Select Currency/);
  await fill('Search Currency', 'dollar');
  await press('radio', 'US$ - US Dollar');
  await press('button', 'Next');

  await identify(app, 'ann@velmora.example');
  await sees('Register');
  await fill('Password', demo.password);
  await press('button', 'Next');
  // The code is sent after the puzzle is solved, so it can't be read earlier.
  await solvePuzzle(app);
  await fill('Verification code', await codeFor(app, 'ann@velmora.example'));
  await press('button', 'Skip');
  await sees(SHOP);

  // Opening the login again leads to the shop, because the stored session survives the reload.
  await open('/login');
  await sees(SHOP);
  // Compares just the listed fields; the session may hold more. The name "ann" is the part of the
  // address before the @.
  assert.partialDeepStrictEqual(await keptSession(app), { displayName: 'ann', locale: 'zh-CN', currency: 'USD' });
});

journey('explains a wrong password, and the right one signs in once, even when pressed twice', {}, async (app) => {
  const { press, fill, sees, page, sandbox } = app;
  await app.open('/login');
  await identify(app, demo.email);
  await fill('Password', 'velmora2025');
  await press('button', 'Next');
  await sees('The password is incorrect. Try again or use a one-time code.');
  await fill('Password', demo.password);
  // A double click could send the password twice if the form didn't block the second press.
  await page.getByRole('button', { name: 'Next' }).dblclick();
  await sees(SHOP);
  // One request for the wrong password and one for the right one, so the double click has added
  // none.
  assert.equal((await sandbox.requests('POST /client/auth/flows/:id/password')).length, 2);
});

journey('after a registration whose answer is lost, the customer can sign in', {}, async (app) => {
  const { press, fill, sees, sandbox } = app;
  await app.open('/login');
  await identify(app, 'ben@velmora.example');
  await fill('Password', demo.password);
  await press('button', 'Next');
  await solvePuzzle(app);
  // The backend takes the code and creates the customer, but the app can't know it.
  await sandbox.fault({ request: 'POST /client/auth/flows/:id/otp/verify', cut: true });
  await fill('Verification code', await codeFor(app, 'ben@velmora.example'));
  await sees('Connection failed. Check your connection and try again.');
  // The code is used up by now, so trying again doesn't lead on and the customer has to start
  // over.
  await press('button', 'Try verification again');
  await press('button', 'Start again');

  // The address is still in the field and the terms are accepted, so "Next" leads straight to the
  // password of the existing account.
  await press('button', 'Next');
  await fill('Password', demo.password);
  await press('button', 'Next');
  await sees(SHOP);
});

journey('a new customer signs in with another service, after cancelling once', {}, async (app) => {
  const { press, sees, page } = app;
  // Takes the press that opens the popup as a promise that is already running, so that popup and
  // press are awaited together.
  const answer = async (text: string, asking: Promise<void>) => {
    // The wait for the popup begins in the same turn as the press. Awaiting the press first could
    // miss the event.
    const [service] = await Promise.all([page.waitForEvent('popup'), asking]);
    await service.getByRole('button', { name: text }).click();
  };
  await app.open('/login');
  await press('button', 'Continue with Google');
  await answer('Cancel', press('button', 'I Fully Agree & Accept'));
  await sees('Sign-in was cancelled.');
  // The terms were accepted before the cancelled attempt, so this time the popup opens at once.
  await answer('Continue as Robin Vale', press('button', 'Continue with Google'));
  await app.fill('Invitation code', 'demo01');
  await press('button', 'Start shopping!');
  await sees(SHOP);
  assert.partialDeepStrictEqual(await keptSession(app), { displayName: 'Robin Vale' });
});

journey('a forgotten password is replaced with a link in an e-mail', {}, async (app) => {
  const { open, press, fill, sees } = app;
  await open('/login');
  await fill('Email', demo.email);
  await press('link', 'Forgot password?');
  await press('button', 'Send reset link');
  await sees('Check your email');
  // The sandbox keeps the token of the e-mail among the codes for this address, so the link can be
  // built from it.
  await open(`/auth/reset-password?token=${await codeFor(app, demo.email)}`);
  await fill('New password', 'remembered');
  await fill('Confirm password', 'remembered');
  await press('button', 'Reset password');
  await press('button', 'Back to sign in');
  await signIn(app, 'remembered');
  await sees(SHOP);
});

// The first page of the shop that needs a sign-in. Skipped while that page doesn't exist.
if (existsSync('src/app/wallet/coupons.tsx')) {
  journey('after signing in, a guest reaches the page that they wanted, and "back" skips the sign-in', {}, async (app) => {
    const { open, press, sees, page } = app;
    await open('/');
    await press('button', 'Coupons');
    await signIn(app, demo.password);
    await page.waitForURL('**/wallet/coupons');
    // Back from the wanted page leads to the shop, not to the login in between.
    await page.goBack();
    await sees(SHOP);
  });
}

journey(
  'after the end of a session, the customer finds the form as it was, and sends it',
  { customer: { id: '1', name: 'Demo Customer' } },
  async (app) => {
    const { press, fill, sees, sandbox } = app;
    await app.open('/wallet/withdraw');
    await fill('AMOUNT (USD)', '12.50');
    await fill('PAYOUT BANK ACCOUNT', 'DE02 1203 0000');
    // The session ends just when the form is sent, which is the moment at which the input could be
    // lost.
    await sandbox.fault({ request: 'POST /client/wallet/withdrawals', status: 401 });
    await press('button', 'Request withdrawal');
    await sees('Your session has ended. Sign in again to go on where you stopped.');
    await signIn(app, demo.password);
    // Nothing is filled in again: the amount and the account have to be kept across the sign-in.
    await press('button', 'Request withdrawal');
    await sees('Withdrawal submitted');
    const sent = await sandbox.requests('POST /client/wallet/withdrawals');
    // The last request is the one after the sign-in; the one before it was refused with 401.
    assert.partialDeepStrictEqual(sent.at(-1), { body: { destination: 'bank-account:DE02 1203 0000', amount: '12.50' } });
  },
);

journey(
  'after the end of a session, an order still goes to the address that the customer has chosen',
  { customer: { id: '1', name: 'Demo Customer' } },
  async (app) => {
    const { press, page, sandbox } = app;
    // The checkout needs something to buy.
    await sandbox.seed('cart', { customerId: '1', count: 1 });
    await sandbox.seed('shipment', { customerId: '1' });
    await app.open('/checkout');
    await press('button', 'Change');
    // Differs from the address that was set at first, so a form that falls back to its start would
    // be noticed.
    await press('button', 'Use address Parents');
    await press('checkbox', 'I have reviewed and agree to the purchase rules');
    await sandbox.fault({ request: 'POST /client/retail-orders', status: 401 });
    await press('button', 'Submit Order');
    await signIn(app, demo.password);
    await press('button', 'Submit Order');
    await page.waitForURL(/\/orders\/\d+\?confirmed=1$/);
    const sent = await sandbox.requests('POST /client/retail-orders');
    // Looks for the recipient of the chosen address anywhere in the last order that was sent.
    assert.match(JSON.stringify(sent.at(-1)?.body), /Mia Demo/);
  },
);

journey('a link from the staff replaces the current customer', { customer: { id: '1', name: 'Demo Customer' } }, async (app) => {
  // The link belongs to customer 2, while customer 1 is signed in.
  const { path } = (await app.sandbox.seed('staff-link', { customerId: '2' })) as { path: string };
  await app.open(path);
  await app.sees(SHOP);
  assert.partialDeepStrictEqual(await keptSession(app), { customerId: '2', displayName: 'Lin Demo' });
  // A used link shows an error, but must leave the session that it created before untouched.
  await app.open(path);
  await app.sees('This sign-in link has expired or has already been used.');
  assert.partialDeepStrictEqual(await keptSession(app), { customerId: '2' });
});

/**
 * Expects the login page to be open already, and doesn't wait for the page that follows.
 */
async function signIn(app: App, password: string): Promise<void> {
  await identify(app, demo.email);
  await app.fill('Password', password);
  await app.press('button', 'Next');
}

/** Enters the address and accepts the terms. */
async function identify({ press, fill }: App, email: string): Promise<void> {
  await fill('Email', email);
  await press('button', 'Next');
  await press('button', 'I Fully Agree & Accept');
  await press('button', 'Next');
}

/** The distance that the piece can move, in pixels of the picture. */
const PIECE_WAY = 392;

async function solvePuzzle({ page, sandbox, sees }: App): Promise<void> {
  // Waits for an enabled slider; before that a drag would have no effect.
  const thumb = page.getByRole('slider', { name: 'Slide to complete the security puzzle', disabled: false });
  await thumb.waitFor();
  // the sandbox tells the answer only to tests
  await page.waitForFunction(() => document.querySelector<HTMLImageElement>('[alt="Security puzzle background"]')?.naturalWidth);
  // The parent of the thumb is the track, whose width on the screen sets the scale of the drag.
  const track = (await thumb.locator('..').boundingBox())!;
  const from = (await thumb.boundingBox())!;
  const { positionX } = await sandbox.puzzle();
  await page.mouse.move(from.x + 20, from.y + 20);
  await page.mouse.down();
  // Converts from pixels of the picture to pixels of the track. With positionX 196 and a track of
  // 348 pixels, it is 196 / 392 = 0.5 of 300, so the thumb moves 150 pixels. The steps give the
  // slider moves in between.
  await page.mouse.move(from.x + 20 + (positionX / PIECE_WAY) * (track.width - 48), from.y + 20, { steps: 3 });
  await page.mouse.up();
  // Callers read the code next, so this returns after it has been sent.
  await sees('Verification code sent');
}

/**
 * Takes the latest code for the address, and throws if there is none yet.
 */
const codeFor = async ({ sandbox }: App, to: string) => (await sandbox.codes(to)).at(-1)!.code;

/** The session that is stored on the phone. */
const keptSession = ({ page }: App): Promise<object> => page.evaluate(() => JSON.parse(localStorage['velmora.session']));
