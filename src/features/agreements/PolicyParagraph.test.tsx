/*
 * Checks the small markup of published documents from splitting to drawing: which paragraphs count
 * as titles, headings with icons, dividers or artwork, and which stay plain text. The last test
 * covers the conversion of artwork styles for React Native.
 */
import { render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { nativeArtworkStyle } from '@/features/agreements/artwork/artworkNode';
import { PolicyParagraph } from '@/features/agreements/PolicyParagraph';
import { policyParagraphs } from '@/features/agreements/published';

// A line with only spaces and tabs separates too, but the indentation of the next paragraph is
// kept.
test('splits a document at empty lines, with any kind of line break', () => {
  expect(policyParagraphs('\n\nOne\n \t\n  Two\nlines\n\n')).toEqual(['One', '  Two\nlines']);
  expect(policyParagraphs('One\r\n\r\nTwo')).toEqual(['One', 'Two']);
});

// One space or line too many turns a special paragraph into plain text. At most six "#" are
// removed, so seven leave "# A".
test.each([
  // the source text, the visible text, its size, and whether it is a heading with an icon
  ['## Global Payment Options', 'Global Payment Options', 18, true],
  ['## Global Payment Options ', 'Global Payment Options ', 18, false],
  ['##Global Payment Options', 'Global Payment Options', 14, false],
  ['## Payment & Service Fees\nText', 'Payment & Service Fees\nText', 18, false],
  ['## constructor', 'constructor', 18, false],
  ['####### A', '# A', 14, false],
  ['--- ', '--- ', 14, false],
  ['![x](velmora-asset:payment-logos) ', '![x](velmora-asset:payment-logos) ', 14, false],
])('%j', async (paragraph, text, fontSize, hasIcon) => {
  await render(<PolicyParagraph paragraph={paragraph} />);
  // By default, the query trims and collapses white space, which would hide the spaces and line
  // breaks that these rows are about.
  const shown = screen.getByText(text, { normalizer: (given) => given });
  expect(StyleSheet.flatten(shown.props.style).fontSize).toBe(fontSize);
  expect(screen.queryAllByRole('heading')).toHaveLength(hasIcon ? 1 : 0);
});

test.each([
  ['payment-logos', true],
  ['13838-317906', true],
  ['13838-317931', true],
  ['cards', false],
  ['constructor', false],
])('artwork %s', async (name, isKnown) => {
  await render(<PolicyParagraph paragraph={`![Logos](velmora-asset:${name})`} />);
  expect(screen.queryByText(/./)).toBeNull();
  // The outer frame is drawn for unknown names too, so only its children tell whether there is a
  // picture.
  const [frame] = screen.root?.children ?? [];
  expect(Boolean(frame)).toBe(isKnown);
});

// Only the form without spaces around "+" is split into 50% and a margin. The other one passes
// through unchanged.
test('converts the styles of the design', () => {
  expect(
    nativeArtworkStyle({ width: '100cqw', height: 'min-content', left: 'calc(50%+12.5px)', top: 'calc(50% + 3px)' }),
  ).toEqual({
    width: '100%',
    left: '50%',
    marginLeft: 12.5,
    top: 'calc(50% + 3px)',
  });
});
