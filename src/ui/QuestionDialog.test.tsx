/*
 * Asks questions through the exported functions, answers them in a rendered QuestionHost and
 * checks what the promises return. The waiting questions live in a module store that outlasts a
 * test, so each test closes all that it has asked. Otherwise the next test would start with an old
 * dialog.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { ask, isSure, QuestionHost, tell } from './QuestionDialog';

const remove = { label: 'Remove', value: 'removed', role: 'destructive' as const };
const keep = { label: 'Keep', value: 'kept', role: 'cancel' as const };

test('shows one question at a time, and returns the answer to each', async () => {
  const first = ask({ title: 'Remove the cup?', actions: [keep, remove] });
  const second = ask({ title: 'Remove the lamp?', actions: [keep, remove] });
  const last = tell('Done');
  // The three questions were asked before there was a host. They wait in the store, and the host
  // starts with the oldest.
  await render(<QuestionHost />);

  expect(screen.queryByText('Remove the lamp?')).toBeNull();
  await fireEvent.press(screen.getByRole('button', { name: 'Remove' }));
  expect(await first).toBe('removed');

  expect(screen.queryByText('Remove the lamp?')).not.toBeNull();
  await fireEvent(screen.root!, 'requestClose');
  expect(await second).toBe('kept');

  await fireEvent.press(screen.getByRole('button', { name: 'OK' }));
  await last;
  expect(screen.queryByRole('button')).toBeNull();
});

test('only "yes" means that the customer is sure', async () => {
  const question = { title: 'Remove the cup?', yes: 'Remove', no: 'Keep' };
  await render(<QuestionHost />);
  const answers: boolean[] = [];
  for (const answer of ['Keep', 'Remove', 'the back button']) {
    const sure = isSure(question);
    // The question gets to the host through the store, so the test waits until it is drawn.
    await screen.findByText(question.title);
    if (answer === 'the back button') await fireEvent(screen.root!, 'requestClose');
    else await fireEvent.press(screen.getByRole('button', { name: answer }));
    answers.push(await sure);
  }
  expect(answers).toEqual([false, true, false]);
});

test('closing a question without "cancel" returns undefined', async () => {
  const answer = ask({ title: 'Remove the cup?', actions: [remove] });
  await render(<QuestionHost />);
  await fireEvent(screen.root!, 'requestClose');
  // No action has the role "cancel", so the index is -1 and there is no value to return.
  expect(await answer).toBeUndefined();
});
