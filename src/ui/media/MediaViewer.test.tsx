/*
 * Checks which parts of the viewer's state survive a retry and which are dropped with a change of
 * picture. The parent here holds the index, because the viewer only reports a new one.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { MediaViewer } from '@/ui/media/MediaViewer';

function Viewer() {
  const [index, setIndex] = useState(0);
  return (
    <MediaViewer images={['https://a.example/1.jpg', '/images/2.jpg']} index={index} onIndex={setIndex} onClose={() => {}} />
  );
}

test('another picture starts without zoom and without the old error', async () => {
  await render(<Viewer />);
  const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
  const picture = () => screen.getByLabelText('Product image');

  await press('Zoom image');
  await fireEvent(picture(), 'error', { nativeEvent: {} });
  const failed = picture();
  await press('Retry image');
  // Another element proves that the picture was mounted anew, not just redrawn.
  expect(picture()).not.toBe(failed);
  expect(screen.queryByText('Retry image')).toBeNull();
  // The button names the size it leads to, so 1× means that the retry kept scale 2.
  expect(screen.getByText('1×')).toBeOnTheScreen();

  await fireEvent(picture(), 'error', { nativeEvent: {} });
  // Disabled at the first picture, so this press must change nothing.
  await press('Previous image');
  expect(screen.getByText('1 / 2')).toBeOnTheScreen();
  await press('Next image');
  expect(screen.getByText('2 / 2')).toBeOnTheScreen();
  expect(screen.getByText('2×')).toBeOnTheScreen();
  expect(screen.queryByText('Retry image')).toBeNull();
  expect(picture().props.source).toEqual([expect.objectContaining({ uri: 'https://api.example.com/images/2.jpg' })]);
});
