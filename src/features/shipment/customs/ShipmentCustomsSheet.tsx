import { useState } from 'react';
import { Keyboard } from 'react-native';
import type { WarehouseItem } from '@/core/contracts/warehouse';
import { texts } from '@/core/rules/texts';
import { type CustomsDeclaration, customsKey, validCustoms } from '@/features/shipment/customs/customsDeclaration';
import { declarationToSave, type ItemDetails, openEditor } from '@/features/shipment/customs/declarationEditor';
import { SelfDeclaration } from '@/features/shipment/customs/SelfDeclaration';
import { SystemDeclaration } from '@/features/shipment/customs/SystemDeclaration';
import { useCommand } from '@/ui/hooks/useCommand';
import { useTexts } from '@/ui/hooks/useTexts';
import { ShipmentButton } from '@/ui/shipment/controls';
import { ShipmentErrorDialog } from '@/ui/shipment/ShipmentErrorDialog';
import { ShipmentFormPage } from '@/ui/shipment/ShipmentFormPage';

type Props = {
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
  const { value, items, currency, itemDetails, readOnly = false, onClose, onSave, ...shown } = props;
  const text = useTexts(TEXTS);
  const [editor, setEditor] = useState(() => openEditor({ value, parcels: items, currency, details: itemDetails, readOnly }));
  const [isChecked, setChecked] = useState(false);
  const saving = useCommand(onSave);
  const { declaration } = editor;
  const isSelf = declaration.mode === 'SELF';
  const isEditable = isSelf && !readOnly;

  const save = (confirmedKey?: string) => {
    Keyboard.dismiss();
    return saving.run({ ...declarationToSave(editor, items), confirmedKey });
  };
  const finish = () => {
    Keyboard.dismiss();
    if (readOnly) return onClose();
    if (isSelf && (!currency || !validCustoms(items, declaration))) return setChecked(true);
    return void save(customsKey(items, declaration.currency, declaration.items));
  };

  const refused = isChecked && (currency ? text.incomplete : text.noRoute);
  const shared = { editor, parcels: items, details: itemDetails, ...shown };
  return (
    <ShipmentFormPage
      title={isSelf ? text.selfTitle : text.systemTitle}
      backLabel={text.close}
      headerDivider={false}
      onBack={saving.busy ? () => {} : onClose}
      footer={
        <ShipmentButton disabled={saving.busy} onPress={finish}>
          {isEditable ? text.confirm : text.done}
        </ShipmentButton>
      }
    >
      {isSelf ? (
        <SelfDeclaration
          {...shared}
          hasRoute={currency !== ''}
          isChecked={isChecked}
          readOnly={readOnly}
          disabled={saving.busy}
          onEdit={setEditor}
          onSaveDraft={() => void save()}
        />
      ) : (
        <SystemDeclaration {...shared} readOnly={readOnly} />
      )}
      <ShipmentErrorDialog
        message={saving.failure ? text.notSaved : refused || ''}
        onClose={() => {
          saving.dismiss();
          setChecked(false);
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
  noRoute: ['Choose a shipping route to set the declaration currency.', '请先选择运输线路以确定申报币种。'],
});
