/*
 * Shows one bought item and offers what may be done with it now. The card itself holds no state:
 * status, permissions and refund come from the detail, and the selection comes from the page.
 * Actions turns the permissions of the backend into buttons and reports a press through onAction,
 * while ShipmentChoice reports through onToggle. The new state then comes back through the props.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { RetailFulfillmentDetail } from '@/core/contracts/retail';
import { moneyText } from '@/core/rules/moneyText';
import { Badge, Card, LinkRow } from '@/features/warehouse/parcel/parcelParts';
import type { ItemAction } from '@/features/warehouse/retail/itemCommands';
import { itemFacts, reminderDays } from '@/features/warehouse/retail/itemFacts';
import { ActionButton, Note } from '@/features/warehouse/retail/retailParts';
import { retailFulfillmentCopy, retailItemStatusLabels } from '@/features/warehouse/retail/retailFulfillmentCopy';
import { Image } from '@/platform/image';
import { Choice } from '@/ui/Choice';
import { useLanguage } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';
import { resolveProductImageSource } from '@/ui/productImages';
import { WarehouseCheckbox } from '@/ui/warehouse/controls';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';

/**
 * The card takes out detail, busy and onAction, and keeps the rest together as props, from which
 * the shipment checkbox is filled.
 */
type Props = {
  detail: RetailFulfillmentDetail;
  /** A command for this item is running. */
  busy: boolean;
  /** It is in a shipment already. */
  reserved: boolean;
  /**
   * Decides whether the checkbox exists at all, while selectionDisabled leaves it visible but
   * inactive.
   */
  mayShip: boolean;
  /**
   * Belongs to the selection of the page, so the card doesn't change it on a press but waits for
   * the new value.
   */
  selected: boolean;
  /**
   * The page sets this when the item has another currency than the selection, because a shipment
   * has one currency.
   */
  selectionDisabled: boolean;
  /** What a return means. */
  returnNote?: string;
  /**
   * 'choose' is added to the item commands because the page answers it by opening a sheet, not by
   * sending a command.
   */
  onAction: (action: ItemAction | 'choose') => void;
  onToggle: () => void;
};

/** A bought item with its status, its deadline and its actions. */
export function RetailItemCard({ detail, busy, onAction, ...props }: Props) {
  const language = useLanguage();
  const text = retailFulfillmentCopy[language];
  const { item, fulfillment, itemReturn } = detail;
  // Being reserved changes the badge only in this status. Later on, the status of the item itself
  // says more than the reservation.
  const isReady = fulfillment.status === 'ready_for_consolidation';
  // Undefined means no reminder. The check below compares with undefined, so a reminder of 0 days
  // would still be shown.
  const days = reminderDays(detail);
  // The picture has the item id as its recycling key, because the list reuses rows for other
  // items. An empty spec is replaced by the quantity, such as "× 2". With return data, the card
  // shows the refund and the inspection fee. A refunded item without such data gets a link to the
  // wallet instead.
  return (
    <Card label={item.title}>
      <View style={styles.top}>
        <Image
          aria-hidden
          recyclingKey={item.id}
          source={resolveProductImageSource(item.imageUrl, 'electronics')}
          contentFit="cover"
          style={styles.picture}
        />
        <View style={styles.texts}>
          <View style={styles.head}>
            <Badge background={accent}>
              {isReady && props.reserved ? text.reserved : retailItemStatusLabels[language][fulfillment.status]}
            </Badge>
            <Text style={styles.price}>{moneyText(item.totalPriceMinor, item.currency)}</Text>
          </View>
          <Text numberOfLines={2} style={styles.title}>
            {item.title}
          </Text>
          <Text numberOfLines={2} style={styles.spec}>
            {item.spec || `× ${item.quantity}`}
          </Text>
        </View>
      </View>

      <View style={styles.facts}>
        {itemFacts(detail, language).map(([label, value]) => (
          <Text key={label} style={styles.fact}>
            {`${label}: `}
            <Text style={styles.value}>{value}</Text>
          </Text>
        ))}
      </View>

      {days !== undefined && <Note icon="schedule">{text.reminder(days)}</Note>}
      {itemReturn && (
        <Note icon="account-balance-wallet">
          {`${text.refundTitle}: ${moneyText(itemReturn.goodsRefundAmountMinor, itemReturn.currency)}\n`}
          {`${moneyText(itemReturn.nonrefundableInspectionFeeMinor, itemReturn.currency)} ${text.inspectionNonrefundable}`}
        </Note>
      )}

      {fulfillment.status === 'wallet_refunded' && !itemReturn && (
        <LinkRow icon="account-balance-wallet" label={text.refunded} onPress={() => openPage('/wallet')} />
      )}
      {props.returnNote && <Note icon="undo">{props.returnNote}</Note>}
      <Actions detail={detail} busy={busy} onAction={onAction} />
      {props.mayShip && <ShipmentChoice {...props} about={item.title} />}
    </Card>
  );
}

/**
 * The names of the permissions and of the actions differ: 'request_return', for example, opens the
 * button that sends 'return'. A new permission has no effect until it has an entry here.
 */
function Actions({ detail, busy, onAction }: Pick<Props, 'detail' | 'busy' | 'onAction'>) {
  const text = retailFulfillmentCopy[useLanguage()];
  const may = new Set(detail.allowedActions);
  // Starting and renewing storage are the same action 'store' with two labels. If both are
  // allowed, the label for renewal wins, and there is still one button.
  const renews = may.has('renew_storage');
  // The order here is the order on the screen. Each action occurs once, because it is also the key
  // of its button. "as const" keeps the literal names, which onAction needs for its type.
  const buttons = [
    { action: 'choose', isOpen: may.has('choose_consolidation'), label: text.chooseShipping, icon: 'flight' },
    {
      action: 'store',
      isOpen: renews || may.has('start_storage'),
      label: renews ? text.renew30Days : text.store30Days,
      icon: 'warehouse',
    },
    { action: 'end_storage', isOpen: may.has('end_storage'), label: text.endStorage, icon: 'flight-takeoff' },
    { action: 'return', isOpen: may.has('request_return'), label: text.returnItem, icon: 'undo' },
    { action: 'confirm', isOpen: may.has('confirm_receipt'), label: text.confirmReceipt, icon: 'check-circle' },
  ] as const;
  const open = buttons.filter(({ isOpen }) => isOpen);
  // Without this, an item with no open action would keep an empty row, and the gap of the card
  // around it.
  if (open.length === 0) return null;
  // While a command for this item runs, all its buttons are disabled together, so it can't be
  // stored and returned at once. The item title goes along as "about", because several cards have
  // buttons with the same label.
  return (
    <View style={styles.actions}>
      {open.map(({ action, label, icon }) => (
        <ActionButton
          key={action}
          icon={icon}
          label={label}
          about={detail.item.title}
          danger={action === 'return'}
          disabled={busy}
          onPress={() => onAction(action)}
        />
      ))}
    </View>
  );
}

/**
 * "about" carries the title of the item, which isn't part of the label.
 */
type ChoiceProps = Pick<Props, 'selected' | 'selectionDisabled' | 'onToggle'> & { about: string };

function ShipmentChoice({ selected, selectionDisabled, onToggle, about }: ChoiceProps) {
  const text = retailFulfillmentCopy[useLanguage()];
  // One text for the eye and for the screen reader, so that both change together when the item is
  // selected.
  const label = selected ? text.selected : text.addToShipment;
  // The whole row takes the press, and the checkbox inside only draws the state. It therefore gets
  // the same selected and disabled values as the row.
  return (
    <Choice
      role="checkbox"
      label={label}
      aria-valuetext={about}
      chosen={selected}
      disabled={selectionDisabled}
      onPress={onToggle}
      style={[styles.choice, selectionDisabled && styles.inactive]}
    >
      <WarehouseCheckbox checked={selected} disabled={selectionDisabled} />
      <Text style={styles.choiceText}>{label}</Text>
    </Choice>
  );
}

/**
 * The card above uses accent, although it is declared here. That works because the components run
 * after the whole module has been evaluated.
 */
const { ink, muted, canvas, accent, description } = warehouseColors;

/**
 * The texts and the choice label have flex 1, so a long title wraps beside the picture or checkbox
 * instead of pushing past the edge.
 */
const styles = StyleSheet.create({
  top: { gap: 12, flexDirection: 'row' },
  picture: { width: 72, height: 72, borderRadius: 8, backgroundColor: canvas },
  texts: { flex: 1, gap: 2 },
  head: { gap: 4, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between' },
  title: { ...warehouseFonts.medium, fontSize: 14, lineHeight: 20, color: ink },
  spec: { ...warehouseFonts.regular, fontSize: 12, lineHeight: 17, color: muted },
  price: { ...warehouseFonts.semibold, fontSize: 14, lineHeight: 20, color: ink },
  facts: { padding: 12, gap: 4, borderRadius: 8, backgroundColor: canvas },
  fact: { ...warehouseFonts.regular, fontSize: 12, lineHeight: 17, color: description },
  value: { ...warehouseFonts.semibold, color: ink },
  actions: { gap: 8, flexDirection: 'row', flexWrap: 'wrap' },
  choice: { minHeight: 44, gap: 10, flexDirection: 'row', alignItems: 'center' },
  inactive: { opacity: 0.5 },
  choiceText: { flex: 1, ...warehouseFonts.medium, fontSize: 14, lineHeight: 20, color: ink },
});
