import { fireEvent, render, screen } from '@testing-library/react-native';
import { ask, QuestionHost, tell } from './QuestionDialog';

const remove = { label: 'Remove', value: 'removed', role: 'destructive' as const };
const keep = { label: 'Keep', value: 'kept', role: 'cancel' as const };

test('shows one question at a time, and returns the answer to each', async () => {
  const first = ask({ title: 'Remove the cup?', actions: [keep, remove] });
  const second = ask({ title: 'Remove the lamp?', actions: [keep, remove] });
  const last = tell('Done');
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

test('closing a question without "cancel" returns undefined', async () => {
  const answer = ask({ title: 'Remove the cup?', actions: [remove] });
  await render(<QuestionHost />);
  await fireEvent(screen.root!, 'requestClose');
  expect(await answer).toBeUndefined();
});
