/*
 * Lets the customer choose warehouse services for one cart line and hands the complete list to
 * `onSave`. The edited list lives in `choices`, apart from the saved `selections`, and both the
 * rows and the detail sheet change it through `change`. Saving first refuses unavailable services,
 * then opens the detail of a service that lacks instructions, and only then runs the command.
 * Closing hides the surface first, and `onClose` is called once it has closed.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import type { CartLine } from '@/core/contracts/cart';
import type { ServiceSelection } from '@/core/contracts/checkout';
import type { RetailServiceDefinition } from '@/core/contracts/retail';
import { retailServiceRules } from '@/core/rules/retailServices';
import { texts } from '@/core/rules/texts';
import { CatalogDock, CatalogMessage, UnavailableServices } from '@/features/checkout/services/CatalogFoot';
import { CatalogStatus } from '@/features/checkout/services/CatalogStatus';
import { CheckoutProductSummary } from '@/features/checkout/services/controls';
import {
  findService,
  findWithoutInstructions,
  hasPaidServices,
  startingChoices,
  unavailableChoices,
  withChoice,
} from '@/features/checkout/services/serviceChoices';
import { ServiceDetail } from '@/features/checkout/services/ServiceDetail';
import { ServiceRow } from '@/features/checkout/services/ServiceRow';
import { ChoiceRow } from '@/ui/ChoiceRow';
import { CommerceHeader } from '@/ui/commerce/CommerceHeader';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { useCommand } from '@/ui/hooks/useCommand';
import { useTexts } from '@/ui/hooks/useTexts';
import { ModalSurface } from '@/ui/ModalSurface';
import { isSure } from '@/ui/QuestionDialog';

type Props = {
  line: CartLine;
  services: RetailServiceDefinition[];
  /**
   * The saved list. It fills the first choices and is later compared with them to detect unsaved
   * changes.
   */
  selections: ServiceSelection[];
  /**
   * Opens the detail of this service at once. An id that is not in `services` opens nothing.
   */
  initialServiceId?: string;
  loading?: boolean;
  loadError?: boolean;
  onRetry?: () => void;
  /** Stores the new list. When it succeeds, the sheet closes. */
  onSave: (selections: ServiceSelection[]) => Promise<void>;
  onClose: () => void;
};

/** `turn` gives each opening its own state. The service stays here while the sheet closes, because it is still visible. */
type Opened = { turn: number; visible: boolean; service: RetailServiceDefinition; isTicked: boolean; lacksInstructions: boolean };

/**
 * Gives the order of the sections and the possible tabs. A service whose category is not in this
 * list would not be shown.
 */
const CATEGORIES = ['included', 'priority', 'inspection', 'packaging'] as const;

/** The warehouse services for one line. Changes are kept only with "Confirm". */
export function CheckoutServiceCatalog(props: Props) {
  const { line, services, selections, initialServiceId = '', loading = false, loadError = false, onRetry, onSave } = props;
  const text = useTexts(TEXTS);
  // Set to false to start closing. The caller's `onClose` waits for `onClosed`, so the surface is
  // not removed while it is still moving.
  const [visible, setVisible] = useState(true);
  // Computed on the first render only. Later changes to `services`, `selections` or the line's
  // quantity do not reach the choices, so a caller that wants a fresh start must mount the
  // component again.
  const [choices, setChoices] = useState(() => startingChoices(services, selections, line.quantity));
  const [tab, setTab] = useState<'all' | (typeof CATEGORIES)[number]>('all');
  const [opened, setOpened] = useState<Opened | undefined>(() => {
    const service = findService(services, initialServiceId);
    return service && { turn: 0, visible: true, service, isTicked: false, lacksInstructions: false };
  });
  // The higher `turn` becomes the key of the detail, for example 0 and then 1, so even the same
  // service opens with a new draft and not with the one that was abandoned.
  const open = (service: RetailServiceDefinition, isTicked: boolean, lacksInstructions = false) =>
    setOpened({ turn: (opened?.turn ?? 0) + 1, visible: true, service, isTicked, lacksInstructions });
  const closeDetail = () => setOpened(opened && { ...opened, visible: false });
  const {
    run,
    busy: saving,
    failure,
  } = useCommand(async () => {
    // If this rejects, the next line is skipped: the catalogue stays open with its choices, and
    // `failure` brings up the message with a retry.
    await onSave(choices);
    setVisible(false);
  });

  const unavailable = unavailableChoices(services, choices);
  const change = (selection: ServiceSelection) => setChoices(withChoice(choices, selection));
  // A quantity of 0 is how a removal is expressed, so it takes the same path as any other change.
  const remove = (serviceId: string) => change({ serviceId, quantity: 0 });

  const save = () => {
    // The bar's button is disabled in this case, but the message's retry calls `save` too, so the
    // check is needed here as well.
    if (unavailable.length > 0) return;
    // Opens the first service found without its instructions, with the hint already visible.
    // Nothing is sent, and the customer has to confirm the detail and then save again.
    const incomplete = findWithoutInstructions(services, choices);
    if (incomplete) open(incomplete, false, true);
    else void run();
  };

  const close = async () => {
    // Leaving is blocked while the request runs, because its result decides whether the catalogue
    // closes or shows the failure.
    if (saving) return;
    // Compares the lists as text, so the order counts: the same services in another order are a
    // change. So is any adjustment that `startingChoices` made.
    const isChanged = JSON.stringify(choices) !== JSON.stringify(selections);
    if (!isChanged || (await isSure(text.leaving))) setVisible(false);
  };

  // A failed load or an unavailable choice keeps the normal page, because the retry and the remove
  // rows are only there.
  const hasNothing = !loadError && unavailable.length === 0 && !hasPaidServices(services);
  // The tab `all` keeps the four categories, any other tab keeps one. Categories without services
  // stay in the array and are skipped when rendering.
  const sections = CATEGORIES.filter((category) => tab === 'all' || tab === category).map((category) => ({
    category,
    listed: services.filter((service) => retailServiceRules(service).category === category),
  }));

  // The detail sits beside the page and not inside it, so it stays mounted when the status panel
  // replaces the page.
  return (
    <ModalSurface
      label={text.title}
      visible={visible}
      onClose={close}
      onClosed={props.onClose}
      enter="slide"
      place="full"
      backdrop={commerceColors.overlay}
    >
      {loading || saving || hasNothing ? (
        <CatalogStatus loading={loading} saving={saving} onBack={close} />
      ) : (
        <View style={ui.page}>
          <CommerceHeader title={text.title} onBack={close} />
          <CheckoutProductSummary line={line} />
          <View style={styles.tabs}>
            <ChoiceRow role="tab" options={text.tabs} chosen={tab} onChoose={setTab} look={look} />
          </View>
          <ScrollView contentContainerStyle={styles.list}>
            {sections.map(
              ({ category, listed }) =>
                listed.length > 0 && (
                  <View key={category}>
                    <Text role="heading" style={[ui.heading, styles.section]}>
                      {text.sections[category]}
                    </Text>
                    {listed.map((service) => (
                      <ServiceRow
                        key={service.id}
                        service={service}
                        productQuantity={line.quantity}
                        chosen={choices.find(({ serviceId }) => serviceId === service.id)}
                        onOpen={(isTicked) => open(service, isTicked)}
                        onChange={change}
                      />
                    ))}
                  </View>
                ),
            )}
          </ScrollView>
          <CatalogMessage
            loadFailed={loadError}
            saveFailed={failure !== undefined}
            unavailable={unavailable[0] && { name: findService(services, unavailable[0].serviceId)?.name }}
            onReload={onRetry}
            onSave={save}
          />
          <UnavailableServices services={services} choices={unavailable} onRemove={remove} />
          <CatalogDock
            services={services}
            choices={choices}
            currency={line.currency}
            disabled={loadError || unavailable.length > 0}
            onSave={save}
          />
        </View>
      )}
      {opened && (
        <ServiceDetail
          key={opened.turn}
          {...opened}
          line={line}
          chosen={choices.find(({ serviceId }) => serviceId === opened.service.id)}
          onConfirm={(selection) => {
            // Only the local choices change here. The service is stored when the bar's button is
            // pressed.
            change(selection);
            closeDetail();
          }}
          onClose={closeDetail}
        />
      )}
    </ModalSurface>
  );
}

/**
 * The keys of `tabs` are the values of `tab`, and those of `sections` are the categories. A new
 * category needs an entry in both, in each language.
 */
const TEXTS = texts({
  title: ['Extra Customized Service', '增值定制服务'],
  tabs: [
    { all: 'All', included: 'Included', priority: 'Priority', inspection: 'Inspection', packaging: 'Packaging' },
    { all: '全部', included: '包含', priority: '优先', inspection: '检查', packaging: '包装' },
  ],
  sections: [
    {
      included: 'Included Services',
      priority: 'Priority Services',
      inspection: 'Extended Inspection',
      packaging: 'Packaging Protection',
    },
    { included: '已包含服务', priority: '优先服务', inspection: '扩展检查', packaging: '包装保护' },
  ],
  leaving: [
    {
      title: 'Unsaved services',
      message: 'Leaving will discard these changes.',
      yes: 'Discard changes',
      no: 'Keep editing',
    },
    {
      title: '尚未保存服务',
      message: '离开将丢弃本次修改。',
      yes: '丢弃修改',
      no: '继续编辑',
    },
  ],
});

const styles = StyleSheet.create({
  tabs: { borderBottomWidth: 1, borderColor: commerceColors.divider },
  // room for the message that covers the end of the list
  list: { paddingBottom: 72 },
  section: { paddingHorizontal: 16, paddingTop: 16, paddingBottom: 4 },
});

/**
 * The styles that `ChoiceRow` uses for the tabs. `chosenOption` marks the current one.
 */
const look = StyleSheet.create({
  row: { paddingHorizontal: 16, paddingVertical: 8, gap: 8 },
  option: {
    minHeight: 36,
    paddingHorizontal: 14,
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: commerceColors.field,
  },
  chosenOption: { backgroundColor: commerceColors.accent },
  text: ui.body,
});
