/*
 * Puts together the list of shipments with its tabs, its search and its cancellations. The tab and
 * the typed text go into the list hook, which returns the rows, the shared store of details and
 * the unbooked shipments that each row compares itself with. Cancelling runs through a single hook
 * for the whole screen, so its busy flag blocks the actions of all rows at once, and its notice
 * appears above the list.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { mobileRepositories } from '@/backend/app/repositories';
import type { Consolidation, ShippingRepository } from '@/core/contracts/shipping';
import { countryOptions } from '@/core/rules/countries';
import { texts } from '@/core/rules/texts';
import { ShipmentRow } from '@/features/parcels/list/ShipmentRow';
import { type ShipmentTab, tabOf, tabsFor } from '@/features/parcels/list/shipmentsList';
import { useCancellation } from '@/features/parcels/list/useCancellation';
import { useShipmentList } from '@/features/parcels/list/useShipmentList';
import { FittedText } from '@/platform/fittedText';
import { VelmoraEmpty } from '@/ui/brand/status';
import { oneLineTitle } from '@/ui/brand/tokens';
import { VelmoraList } from '@/ui/brand/VelmoraList';
import { ChoiceRow } from '@/ui/ChoiceRow';
import { useParams } from '@/ui/hooks/useParams';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon, type MaterialIconName } from '@/ui/MaterialIcon';
import { goBack, leaveTo } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';
import { s } from '@/ui/shipment/styles';
import { WarehouseIcon } from '@/ui/warehouse/controls';
import { warehouseColors as colors, warehouseFonts as fonts } from '@/ui/warehouse/tokens';
import { SearchInput } from '@/ui/SearchInput';

type Repository = Pick<
  ShippingRepository,
  'listConsolidations' | 'listAwaitingPayment' | 'listUnbooked' | 'withDetails' | 'getConsolidation' | 'cancelUnpaid'
>;

/** All international shipments of the customer, with what each of them needs next. */
export function WarehouseShipmentsScreen({ repository = mobileRepositories.shipping }: { repository?: Repository }) {
  const text = useTexts(TEXTS);
  const language = useLanguage();
  const { top } = useSafeAreaInsets();
  const { status } = useParams('status');
  // the chosen tab is valid until the route's `status` changes
  const [chosen, setChosen] = useState<{ tab: ShipmentTab; status: string | undefined }>();
  // A choice counts only for the route status it was made under. If the customer picks a tab while
  // status is 'a' and the route then changes to 'b', the stored 'a' no longer matches and tabOf
  // decides again, without an effect to reset the state.
  const tab = chosen && chosen.status === status ? chosen.tab : tabOf(status);
  /** undefined while the search is closed */
  const [typed, setTyped] = useState<string>();
  // Built from the current language, so the names change together with the rest of the texts.
  const countries = new Map(countryOptions(language).map(({ code, name }) => [code, name]));
  // A country without a name is shown by its code. The list hook and the rows share this function,
  // so both work with the same name.
  const countryOf = ({ destinationCountry: code }: Consolidation) => countries.get(code) ?? code;
  // A closed search is passed on as an empty text, so closing it also drops the search term.
  const { list, hasAny, details, unbooked, reload } = useShipmentList(repository, { tab, typed: typed ?? '', countryOf });
  // The list's reload is handed over so that the cancellation hook can refresh the rows. While
  // busy, the back button is disabled too, but search and tabs stay usable.
  const { busy, run: cancel, notice } = useCancellation(repository, reload);

  // The search button toggles: it opens with an empty text and closes with undefined, so an
  // earlier term doesn't come back. An empty list has two meanings: with hasAny, the tab or the
  // search matches nothing; without it, the customer is sent to the warehouse items to create a
  // first shipment.
  return (
    <View style={[s.screen, { paddingTop: top }]}>
      <View style={s.header}>
        <IconButton icon="arrow-back-ios-new" label={text.back} disabled={busy} onPress={goBack} />
        <FittedText role="heading" {...oneLineTitle} style={s.headerTitle}>
          {text.title}
        </FittedText>
        <IconButton icon="search" label={text.search} onPress={() => setTyped(typed === undefined ? '' : undefined)} />
      </View>
      {typed !== undefined && <SearchRow typed={typed} onType={setTyped} />}
      <ChoiceRow
        role="tab"
        label={text.status}
        options={tabsFor(tab).map((value) => ({ value, label: text.tabs[value] }))}
        chosen={tab}
        onChoose={(next) => setChosen({ tab: next, status })}
        look={tabLook}
      />
      {notice && (
        <Text role="alert" accessibilityLiveRegion="polite" style={[s.error, styles.notice]}>
          {notice}
        </Text>
      )}
      <VelmoraList
        loadsAtEnd
        of={list}
        keyOf={({ id }) => id}
        renderItem={(shipment) => (
          <ShipmentRow
            shipment={shipment}
            details={details}
            unbooked={unbooked}
            country={countryOf(shipment)}
            busy={busy}
            onCancel={cancel}
          />
        )}
        look={LOOK}
        loading={text.loading}
        sentence={text.failed}
        failure={<VelmoraEmpty icon="error-outline" title={text.failed} action={{ label: text.retry, onPress: list.retry }} />}
        empty={
          hasAny ? (
            <VelmoraEmpty title={text.noMatch} description={text.noMatchBody} />
          ) : (
            <VelmoraEmpty
              title={text.none}
              description={text.noneBody}
              action={{ label: text.toItems, onPress: () => leaveTo('/warehouse') }}
            />
          )
        }
      />
    </View>
  );
}

/**
 * Holds no text itself; the screen owns it. Clearing sends an empty string rather than undefined,
 * so the field stays open for the next term.
 */
function SearchRow({ typed, onType }: { typed: string; onType(typed: string): void }) {
  const text = useTexts(TEXTS);
  return (
    <View style={styles.search}>
      <WarehouseIcon name="search" />
      <SearchInput
        autoFocus
        aria-label={text.query}
        placeholder={text.placeholder}
        placeholderTextColor={colors.muted}
        value={typed}
        onChangeText={onType}
        autoCorrect={false}
        style={styles.input}
      />
      <Pressable role="button" aria-label={text.clear} onPress={() => onType('')} style={s.iconButton}>
        <Text style={s.title}>×</Text>
      </Pressable>
    </View>
  );
}

/**
 * The label is required because the button shows just an icon, which gives screen readers nothing
 * to say.
 */
type IconButtonProps = { icon: MaterialIconName; label: string; disabled?: boolean; onPress(): void };

const IconButton = ({ icon, label, disabled = false, onPress }: IconButtonProps) => (
  <Pressable role="button" aria-label={label} disabled={disabled} onPress={onPress} style={s.iconButton}>
    <MaterialIcon name={icon} size={20} color={colors.ink} />
  </Pressable>
);

/**
 * Pairs of English and Chinese, in that order. The entries under tabs are looked up by the tab's
 * value, so a new tab needs a label in both languages. The sentence for a failure serves both the
 * list and its full-page message.
 */
const TEXTS = texts({
  back: ['Back', '返回'],
  title: ['Packages list', '运单列表'],
  search: ['Search shipments', '搜索运单'],
  query: ['Shipment search query', '运单搜索关键词'],
  placeholder: ['Shipment number, route or destination', '运单号、线路或目的地'],
  clear: ['Clear search', '清空搜索'],
  status: ['Shipment status', '运单状态'],
  tabs: [
    {
      all: 'All',
      consolidation: 'Consolidation',
      toPay: 'Payment Pending',
      packing: 'Processing',
      shipping: 'Shipping',
      completed: 'Delivered',
      exception: 'Exception',
      cancelled: 'Canceled',
    },
    {
      all: '全部',
      consolidation: '待发货',
      toPay: '待付款',
      packing: '处理中',
      shipping: '运输中',
      completed: '已签收',
      exception: '异常',
      cancelled: '已取消',
    },
  ],
  loading: ['Loading shipments…', '正在加载运单…'],
  failed: ['Shipment data is temporarily unavailable.', '暂时无法加载运单。'],
  retry: ['Retry', '重试'],
  noMatch: ['No matching shipments', '没有匹配的运单'],
  noMatchBody: ['Try another status or search term.', '请更换状态或搜索关键词。'],
  none: ['No shipments yet', '暂无运单'],
  noneBody: ['Select your warehouse items to create a shipment.', '选择仓库商品以创建运单。'],
  toItems: ['Back to items', '返回商品'],
});

/**
 * Kept outside the component so that the list gets the same object on each render.
 */
const LOOK = { background: colors.canvas, padding: 12, gap: 10 };

/**
 * Each tab reserves its 3-point underline in a transparent colour, and the chosen one merely
 * changes that colour. Adding the border on choice instead would shift the label.
 */
const styles = StyleSheet.create({
  search: {
    minHeight: 48,
    marginHorizontal: 12,
    paddingLeft: 12,
    gap: 8,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 10,
    backgroundColor: colors.canvas,
  },
  input: { ...fonts.regular, fontSize: 14, color: colors.ink },
  notice: { paddingHorizontal: 16, paddingVertical: 8 },
  tabs: { paddingHorizontal: 8 },
  tab: { minHeight: 48, paddingHorizontal: 10, justifyContent: 'center', borderBottomWidth: 3, borderBottomColor: 'transparent' },
  chosenTab: { borderBottomColor: colors.accent },
  chosenText: { ...fonts.semibold, color: colors.ink },
});

/**
 * Must come after the styles, since it reads them while the module loads. The component above may
 * still use it, because it runs later.
 */
const tabLook = {
  row: styles.tabs,
  option: styles.tab,
  chosenOption: styles.chosenTab,
  text: s.body,
  chosenText: styles.chosenText,
};
