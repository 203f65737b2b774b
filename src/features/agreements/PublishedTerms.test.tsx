/*
 * Walks through the terms as a customer whose language has no translation: accepting does nothing
 * at first, then the English original is loaded, accepted and the sheet closes.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';
import { mobileSessionStore } from '@/backend/app/session';
import type { Agreement } from '@/core/contracts/content';
import { PublishedTerms } from '@/features/agreements/PublishedTerms';

/**
 * Has just the fields this test needs, hence the cast.
 */
const english = {
  code: 'VLM-CHECKOUT-TERMS',
  body: '## Your Order\n\nPay first.',
  contentHash: 'h',
  language: 'en-US',
} as Agreement;
/**
 * Answers null for every locale except "en-US", which stands for terms that aren't published in
 * that language.
 */
const repository = { getAgreement: async ({ locale }: { locale: string }) => (locale === 'en-US' ? english : null) };

test('terms without a translation can be read and accepted in English', async () => {
  await mobileSessionStore.getState().setPreferences({ locale: 'zh-CN' });
  const accepted: Agreement[] = [];
  // Holds `visible` itself, so that `onClose` really closes the sheet and the text shows it.
  function Page() {
    const [isOpen, setOpen] = useState(true);
    return (
      <>
        <Text>{isOpen ? 'open' : 'closed'}</Text>
        <PublishedTerms
          visible={isOpen}
          onClose={() => setOpen(false)}
          onAccept={(agreement) => accepted.push(agreement)}
          repository={repository}
        />
      </>
    );
  }
  // Without loaded terms the button is disabled, so the press must leave the page open.
  await render(<Page />);
  await screen.findByText('暂无此语言的已发布条款。');
  await fireEvent.press(screen.getByRole('button', { name: '我完全同意' }));
  screen.getByText('open');

  // The app stays in Chinese and only the document is English. The accepted version must be the
  // one that was shown, exactly once.
  await fireEvent.press(screen.getByText('查看英文原文'));
  await screen.findByText('Pay first.');
  await fireEvent.press(screen.getByRole('button', { name: '我完全同意' }));
  await screen.findByText('closed');
  expect(accepted).toEqual([english]);
});
