/*
 * Lets a customer cancel an unpaid shipment, or cancel it in order to declare its items anew. One
 * command asks the question, reads the shipment again, compares it with what was on the screen and
 * then cancels it. The caller gets a busy flag, a notice for a failure and the function to run. A
 * ticket is checked after the question, the new read and the cancellation, so that an outdated run
 * goes no further.
 */
import type { Consolidation, ShippingRepository } from '@/core/contracts/shipping';
import { texts } from '@/core/rules/texts';
import { useCommand } from '@/ui/hooks/useCommand';
import { useLatest } from '@/ui/hooks/useLatest';
import { useTexts } from '@/ui/hooks/useTexts';
import { useLeave } from '@/ui/navigation/useLeave';
import { isSure } from '@/ui/QuestionDialog';

/**
 * cancelUnpaid can be absent. The hook then returns no run, which is why cancel below may call it
 * with "!".
 */
type Repository = Pick<ShippingRepository, 'getConsolidation' | 'cancelUnpaid'>;

/** The shipment is not what the customer saw, so it must not be cancelled. */
const CHANGED = 'SHIPMENT_CHANGED';

/** Cancels an unpaid shipment after a question. Its items return to the warehouse, so that they can be shipped again. */
export function useCancellation(repository: Repository, reload: () => Promise<unknown>) {
  const text = useTexts(TEXTS);
  const latest = useLatest();
  const leave = useLeave();
  const cancelling = useCommand(async (shipment: Consolidation, isRedeclared: boolean) => {
    const ticket = latest.begin();
    // A redeclaration takes precedence: its question is asked even if the shipment is also marked
    // as shipped elsewhere.
    const question = isRedeclared ? text.redeclare : shipment.isShippedElsewhere ? text.cancelRest : text.cancel;
    const isMeant = await isSure({ ...question, yes: text.confirm, no: text.keep });
    if (!isMeant || !ticket.isCurrent()) return;
    const fresh = await repository.getConsolidation(shipment.id);
    if (!ticket.isCurrent()) return;
    if (fresh.id !== shipment.id || fresh.status !== shipment.status || fresh.version !== shipment.version) {
      // The list is reloaded before the error is thrown, so that the notice about changed details
      // appears beside the new details.
      await reload();
      throw new Error(CHANGED);
    }
    await cancel(repository, fresh);
    // The shipment is cancelled by now. An outdated run merely skips the reload or the move to the
    // warehouse.
    if (!ticket.isCurrent()) return;
    if (isRedeclared) leave('/warehouse');
    else await reload();
  });
  const { error } = cancelling.failure ?? {};
  const isChanged = error instanceof Error && error.message === CHANGED;
  return {
    busy: cancelling.busy,
    notice: error ? (isChanged ? text.changed : text.failed) : undefined,
    run: repository.cancelUnpaid && cancelling.run,
  };
}

/** If the answer is lost, the shipment itself tells whether it is cancelled. */
async function cancel(repository: Repository, { id, version }: Consolidation): Promise<void> {
  // A rejected call can still have cancelled the shipment. If the record says "cancelled", it
  // serves as the answer, otherwise the first error goes on. If this read fails too, its own error
  // is the one that the caller gets.
  const answer = await repository.cancelUnpaid!(id, version).catch(async (error: unknown) => {
    const found = await repository.getConsolidation(id);
    if (found.status !== 'cancelled') throw error;
    return found;
  });
  // Checks a direct answer and a record read after an error alike. This error isn't CHANGED, so
  // the customer reads the general failure text.
  if (answer.id !== id || answer.status !== 'cancelled') throw new Error('CANCELLATION_NOT_CONFIRMED');
}

const TEXTS = texts({
  cancel: [
    { title: 'Cancel shipment', message: 'Cancel this unpaid shipment and return its items to the warehouse?' },
    { title: '取消运单', message: '取消该未付款运单并将商品退回仓库？' },
  ],
  cancelRest: [
    { title: 'Cancel shipment', message: 'Cancel this unpaid shipment? The one that you have paid doesn’t change.' },
    { title: '取消运单', message: '取消该未付款运单？已付款的运单不受影响。' },
  ],
  redeclare: [
    {
      title: 'Redeclare shipment',
      message:
        'This cancels the unpaid shipment and returns its items to your warehouse. Select them again to enter a new declaration.',
    },
    { title: '重新申报运单', message: '这会取消当前未付款运单并将商品退回仓库。请重新选择商品填写申报信息。' },
  ],
  keep: ['Keep shipment', '保留运单'],
  confirm: ['Confirm', '确认'],
  changed: ['Shipment details changed. Refresh and review before continuing.', '运单信息已变化，请刷新后核对。'],
  failed: ['Unable to cancel the shipment. Refresh its status before retrying.', '未能取消运单，请刷新状态后重试。'],
});
