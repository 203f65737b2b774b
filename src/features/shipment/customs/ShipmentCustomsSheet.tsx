/*
 * Holds the declaration while it is open and decides when it is saved, confirmed or closed. Edits
 * land in `editor`, which the autosave watches and passes on to `onSave`. The customer can leave
 * by confirming, by saving a draft or by going back, and each way saves before it closes. A failed
 * check first opens a dialog, and once that is closed the form leads to the first fault.
 */
import { useState } from 'react';
import { Keyboard } from 'react-native';
import type { WarehouseItem } from '@/core/contracts/warehouse';
import { texts } from '@/core/rules/texts';
import { type CustomsDeclaration, customsKey, validCustoms } from '@/features/shipment/customs/customsDeclaration';
import {
  declarationToSave,
  type Editor,
  type ItemDetails,
  openEditor,
  plainLines,
} from '@/features/shipment/customs/declarationEditor';
import { SelfDeclaration } from '@/features/shipment/customs/SelfDeclaration';
import { type DeclarationFault, firstFault, inShownOrder, placesOf } from '@/features/shipment/customs/shownLines';
import { SystemDeclaration } from '@/features/shipment/customs/SystemDeclaration';
import { useAutosave } from '@/ui/hooks/useAutosave';
import { useCommand } from '@/ui/hooks/useCommand';
import { useTexts } from '@/ui/hooks/useTexts';
import { isSure } from '@/ui/QuestionDialog';
import { ShipmentButton } from '@/ui/shipment/controls';
import { ShipmentErrorDialog } from '@/ui/shipment/ShipmentErrorDialog';
import { ShipmentFormPage } from '@/ui/shipment/ShipmentFormPage';

type Props = {
  /**
   * Read only when the sheet opens; a later value doesn't replace the edits.
   */
  value: CustomsDeclaration;
  items: readonly WarehouseItem[];
  /** The currency of the chosen route. Empty while none is chosen. */
  currency: string;
  destination: string;
  routeName: string;
  /** By parcel, for those that stand for one purchase. */
  itemDetails: ItemDetails;
  readOnly?: boolean;
  onClose(): void;
  /** Throws when the declaration can't be saved. */
  onSave(declaration: CustomsDeclaration): Promise<void>;
};

/** The customs declaration: a list of what the warehouse declares, or the lines that the customer enters. */
export function ShipmentCustomsSheet(props: Props) {
  // `shown` is left with the destination and the route name, which only the customer's own form
  // displays.
  const { value, items, currency, itemDetails, readOnly = false, onClose, onSave, ...shown } = props;
  const text = useTexts(TEXTS);
  // The function form makes `openEditor` run on the first render only, so a new `value` or
  // `currency` doesn't reset what was typed.
  const [editor, setEditor] = useState(() => openEditor({ value, parcels: items, currency, details: itemDetails, readOnly }));
  // Missing until a first check fails. Unread, it opens the dialog and marks the fields; read, it
  // also sends the customer to `fault`. It is never cleared, so the fields stay marked while the
  // sheet is open.
  const [refusal, setRefusal] = useState<{ fault?: DeclarationFault; isRead: boolean }>();
  const draft = useAutosave(editor, (edited) => onSave(declarationToSave(edited, items)));
  const saving = useCommand(async (edited: Editor, confirmedKey?: string) => {
    // `confirmedKey` follows the spread, so saving a draft, which passes none, also overrides any
    // key in the object before it. If the save throws, `onClose` is skipped and the edits stay on
    // the page.
    await draft.saveNow(() => onSave({ ...declarationToSave(edited, items), confirmedKey }));
    onClose();
  });
  const leaving = useCommand(async () => {
    Keyboard.dismiss();
    try {
      // A failed save must not trap the customer: they may still leave, but only after agreeing to
      // lose the last changes.
      await draft.saveNow();
    } catch {
      if (!(await isSure({ title: text.lost, message: text.lostBody, yes: text.leave, no: text.stay }))) return;
    }
    onClose();
  });
  const { declaration } = editor;
  const isSelf = declaration.mode === 'SELF';
  const isEditable = isSelf && !readOnly;
  const places = placesOf(items, itemDetails);

  const finish = () => {
    Keyboard.dismiss();
    // A declaration that can only be viewed is closed without a check or a save.
    if (readOnly) return onClose();
    // Puts the typed values into their plain form, such as "12,50" into "12.50". The check, the
    // saved declaration and the key must all use these same lines, or the key would not match what
    // was stored.
    const lines = plainLines(declaration.items);
    const complete = { ...declaration, items: lines };
    // The warehouse's declaration skips the check. The customer's own needs a currency as well as
    // complete lines, and so can't be confirmed before a route is chosen.
    if (isSelf && (!currency || !validCustoms(items, complete))) {
      // Searches in the order of the page, so that the fault found is the topmost one and not the
      // first in storage.
      return setRefusal({ fault: firstFault(inShownOrder(lines, places), items), isRead: false });
    }
    return void saving.run({ ...editor, declaration: complete }, customsKey(items, declaration.currency, lines));
  };

  // Gives a text only while a refusal is unread. A missing route is named first, because
  // completing the fields wouldn't help without it.
  const refused = refusal && !refusal.isRead && (currency ? text.incomplete : text.noRoute);
  return (
    <ShipmentFormPage
      title={isSelf ? text.selfTitle : text.systemTitle}
      backLabel={text.close}
      headerDivider={false}
      onBack={saving.busy ? () => {} : () => void leaving.run()}
      footer={
        <ShipmentButton disabled={saving.busy} onPress={finish}>
          {isEditable ? text.confirm : text.done}
        </ShipmentButton>
      }
    >
      {isSelf ? (
        <SelfDeclaration
          {...shown}
          editor={editor}
          parcels={items}
          details={itemDetails}
          places={places}
          hasRoute={currency !== ''}
          isChecked={refusal !== undefined}
          wanted={refusal?.isRead ? refusal.fault : undefined}
          readOnly={readOnly}
          disabled={saving.busy}
          onEdit={setEditor}
          onSaveDraft={() => void saving.run(editor)}
        />
      ) : (
        <SystemDeclaration editor={editor} parcels={items} details={itemDetails} readOnly={readOnly} />
      )}
      <ShipmentErrorDialog
        message={saving.failure ? text.notSaved : refused || ''}
        onClose={() => {
          // One dialog serves failed saves and refusals, so closing it settles both. Without a
          // refusal the second call leaves the state as it was.
          saving.dismiss();
          setRefusal((shownOne) => shownOne && { ...shownOne, isRead: true });
        }}
      />
    </ShipmentFormPage>
  );
}

const TEXTS = texts({
  selfTitle: ['Customs Declaration', '海关申报'],
  systemTitle: ['System Declaration', '系统申报'],
  close: ['Close customs declaration', '关闭申报'],
  confirm: ['Confirm Declaration', '确认申报信息'],
  done: ['Done', '完成'],
  notSaved: [
    'Could not save your declaration. Your edits are still here; try again.',
    '申报草稿保存失败，请重试。当前填写内容仍保留。',
  ],
  incomplete: ['Complete the required fields before confirming your declaration.', '请完善必填信息后再确认申报。'],
  lost: ['Leave without saving?', '不保存就离开？'],
  lostBody: [
    'Your declaration could not be saved on this phone. If you leave, your last changes are lost.',
    '申报资料未能保存到手机。离开后，最近的修改将丢失。',
  ],
  stay: ['Stay', '留下'],
  leave: ['Leave', '离开'],
  noRoute: ['Choose a shipping route to set the declaration currency.', '请先选择运输线路以确定申报币种。'],
});
