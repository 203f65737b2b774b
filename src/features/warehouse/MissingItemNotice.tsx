import { texts } from '@/core/rules/texts';
import { openSupport } from '@/features/help/helpParts';
import { Failure } from '@/features/warehouse/sheets/sheetParts';
import { useTexts } from '@/ui/hooks/useTexts';
import { warehouseCopy } from '@/ui/warehouse/copy';

/** Says that an item in the warehouse can't be read. Only the support can help, so there is no "Retry". */
export function MissingItemNotice() {
  const { missing } = useTexts(TEXTS);
  const { support } = useTexts(warehouseCopy);
  return <Failure message={missing} retry={support} onRetry={openSupport} />;
}

const TEXTS = texts({
  missing: [
    'An item could not be loaded. It may have a deadline, so please contact support.',
    '有商品加载失败，可能有处理期限，请联系客服。',
  ],
});
