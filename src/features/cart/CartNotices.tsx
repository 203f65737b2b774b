/*
 * Shows the notices that concern the whole cart: saved entries that need a new choice of options,
 * and the last failure. The two are independent and can appear together.
 */
import { texts } from '@/core/rules/texts';
import type { CartPageState } from '@/features/cart/cartPage';
import { Notice } from '@/ui/commerce/controls';
import { failureText } from '@/ui/failureText';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';

type Props = {
  /** How many entries are from the older cart, which stored no options. */
  legacyCount: number;
  failure: CartPageState['failure'];
};

export function CartNotices({ legacyCount, failure }: Props) {
  const t = useTexts(TEXTS);
  // The first notice uses the retry button of `Notice` as a link to the home page, because those
  // entries need a fresh choice and cannot be retried.
  return (
    <>
      {legacyCount > 0 && <Notice message={t.legacy(legacyCount)} retryLabel={t.browse} onRetry={() => openPage('/')} />}
      {failure && <FailureNotice failure={failure} onRetry={failure.retry} />}
    </>
  );
}

/**
 * Callers check for a failure first, hence `NonNullable`. The retry is optional, as not every
 * failure carries one.
 */
type FailureProps = { failure: NonNullable<CartPageState['failure']>; onRetry?: () => void };

/** Tells why the last action failed. */
export function FailureNotice({ failure, onRetry }: FailureProps) {
  const t = useTexts(TEXTS);
  return <Notice message={failureText(failure.error, t.failed, useLanguage())} onRetry={onRetry} />;
}

const TEXTS = texts({
  legacy: [
    (count: number) => `${count} saved item${count === 1 ? '' : 's'} needs a current option. Choose it again.`,
    (count) => `${count} 件已保存商品需要重新选择规格。`,
  ],
  browse: ['Browse', '去选购'],
  failed: ['Could not update your cart.', '操作失败，请重试。'],
});
