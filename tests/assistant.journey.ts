/*
 * Runs the assistant page in a browser. The first journey builds up one conversation in which
 * three answers bring three products each, and the positions of the buttons it looks for depend on
 * that. The second opens a long seeded conversation and measures where the page stands.
 */
import assert from 'node:assert/strict';

import { journey } from './support/app';

const customer = { id: '1', name: 'Demo Customer' };

journey(
  'asks the assistant, refines the wish by voice, adds a find to the cart, and leaves during an answer',
  { customer },
  async (app) => {
    const { open, press, fill, sees, page, sandbox } = app;
    await open('/ai');
    await fill('Message', 'Canvas sneakers');
    await press('button', 'Send message');
    await sees('3 products to compare');

    // Sets what the recording will be understood as, so it must come before the recording ends.
    await sandbox.seed('assistant', { heard: 'Cheaper ones' });
    await press('button', 'Voice input');
    await sees('Listening…');
    // a browser needs a moment of speech
    await page.waitForTimeout(500);
    await press('button', 'Finish recording');
    await page.getByRole('textbox', { name: 'Message' }).and(page.getByText('Cheaper ones')).waitFor();
    // The answer to this message is cut off, yet the page must report it as sent and still show
    // the products it brought.
    await sandbox.fault({ request: 'POST /client/ai/conversations/:id/turns', cut: true });
    await press('button', 'Send voice transcript');
    await sees('Message sent. Tap × to return.');
    await press('button', 'Cancel voice input');
    const finds = page.getByRole('button', { name: /^Add .* to cart$/ });
    // Position 5 is the sixth product, which exists only once the second answer has arrived.
    await finds.nth(5).click();
    await page.getByRole('radio', { disabled: false }).first().click();
    await press('button', 'Add to cart');
    await press('button', 'Added to cart · Done');

    await fill('Message', 'A linen dress');
    await press('button', 'Send message');
    await sees('Let’s check your requirements');
    // the page starts again, as after a restart of the phone
    await open('/ai');
    await press('button', 'Open history');
    await press('button', 'Open Canvas sneakers');
    // The ninth product belongs to the answer that was interrupted by the new start, so it shows
    // that the answer was finished and kept.
    await finds.nth(8).waitFor();
  },
);

journey('opens a long conversation at its end', { customer }, async ({ open, press, page, sandbox }) => {
  // Enough questions that the end is far out of sight unless the page scrolls to it.
  await sandbox.seed('conversations', { customerId: '1', questions: 200 });
  await open('/ai');
  await press('button', 'Open history');
  await press('button', 'Open Help me check my order status');
  // only the last reply has this button
  const last = page.getByRole('button', { name: 'Regenerate response' });
  await last.waitFor();
  // a wrong place would show after the rows have their sizes
  await page.waitForTimeout(500);
  // The position is measured from the top of the window: below 0 the button would be above the
  // visible part, and a large value would put it underneath.
  const { y } = (await last.boundingBox())!;
  assert.ok(y > 0 && y < 800, `The end of the last reply is at ${y}`);
});
