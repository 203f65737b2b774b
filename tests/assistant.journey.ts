import assert from 'node:assert/strict';

import { journey } from './support/app';

const customer = { id: '1', name: 'Demo Customer' };

journey('asks the assistant by voice, adds its find to the cart, and finds the conversation again', { customer }, async (app) => {
  const { open, press, fill, sees, page, sandbox } = app;
  await open('/ai');
  await press('button', 'Voice input');
  await sees('Listening…');
  // a browser needs a moment of speech
  await page.waitForTimeout(500);
  await press('button', 'Finish recording');
  await page.getByRole('textbox', { name: 'Message' }).and(page.getByText('I am looking for canvas sneakers')).waitFor();
  await sandbox.fault({ request: 'POST /client/ai/conversations/:id/turns', cut: true });
  await press('button', 'Send voice transcript');
  await sees('Could not connect. Check your connection and try again.');
  await press('button', 'Send voice transcript');
  await sees('3 products to compare');
  await page
    .getByRole('button', { name: /^Add .* to cart$/ })
    .first()
    .click();
  await sees('Choose an option');
  await press('button', 'Close product options');

  // the page starts again, as after a restart of the phone
  await open('/ai');
  await press('button', 'Open history');
  await press('button', 'Open I am looking for canvas sneakers');
  await sees('3 products to compare');
  await fill('Message', 'Cheaper ones');
  await press('button', 'Send message');
  await sees('Cheaper ones');
});

journey('opens a long conversation at its end', { customer }, async ({ open, press, page, sandbox }) => {
  await sandbox.seed('conversations', { customerId: '1', questions: 200 });
  await open('/ai');
  await press('button', 'Open history');
  await press('button', 'Open Help me check my order status');
  // only the last reply has this button
  const last = page.getByRole('button', { name: 'Regenerate response' });
  await last.waitFor();
  // a wrong place would show after the rows have their sizes
  await page.waitForTimeout(500);
  const { y } = (await last.boundingBox())!;
  assert.ok(y > 0 && y < 800, `The end of the last reply is at ${y}`);
});
