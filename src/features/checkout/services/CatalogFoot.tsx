/*
 * Renders what stands below the list of services: a message about a problem, a row for each chosen
 * service that can't be ordered, and the bar with the estimated total and the confirm button. The
 * parts hold no state of their own. The catalogue passes in the choices and flags, and taps go
 * back to it through `onSave`, `onReload` and `onRemove`.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { ServiceSelection } from '@/core/contracts/checkout';
import type { RetailServiceDefinition } from '@/core/contracts/retail';
import { selectedServicesFee } from '@/core/rules/retailServices';
import { texts } from '@/core/rules/texts';
import { findService } from '@/features/checkout/services/serviceChoices';
import { CheckoutNotification } from '@/ui/commerce/CheckoutNotification';
import { Action } from '@/ui/commerce/controls';
import { commerceMoney } from '@/ui/commerce/money';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

type MessageProps = {
  loadFailed: boolean;
  saveFailed: boolean;
  /** The first chosen service that can't be ordered any more. */
  unavailable: { name?: string } | undefined;
  /**
   * Used only after a failed load. A failed save is retried with `onSave` instead.
   */
  onReload?: () => void;
  onSave: () => void;
};

/** Covers the end of the list. */
export function CatalogMessage({ loadFailed, saveFailed, unavailable, onReload, onSave }: MessageProps) {
  const text = useTexts(TEXTS);
  if (!loadFailed && !saveFailed && !unavailable) return null;
  // One message is shown at a time, and a failed load comes before a failed save, which comes
  // before an unavailable service. The last case has no second element, so `onRetry` is undefined:
  // trying again would not help until the service is removed.
  const [message, onRetry] = loadFailed
    ? [text.loadFailed, onReload]
    : saveFailed
      ? [text.saveFailed, onSave]
      : [text.isUnavailable(unavailable?.name)];
  return (
    <View style={styles.anchor}>
      <CheckoutNotification bottom={8} message={message} onRetry={onRetry} />
    </View>
  );
}

type UnavailableProps = {
  services: RetailServiceDefinition[];
  choices: ServiceSelection[];
  onRemove: (serviceId: string) => void;
};

/**
 * Expects choices that are already filtered down to the unavailable ones, and does not check them
 * itself.
 */
export function UnavailableServices({ services, choices, onRemove }: UnavailableProps) {
  const text = useTexts(TEXTS);
  // The service may have left the list altogether. Then there is no name to find, and the row uses
  // the general wording.
  return choices.map(({ serviceId }) => (
    <Pressable key={serviceId} role="button" onPress={() => onRemove(serviceId)} style={styles.unavailable}>
      <Text style={[ui.body, styles.warning]}>{`${findService(services, serviceId)?.name ?? text.former} · ${text.remove}`}</Text>
    </Pressable>
  ));
}

type DockProps = {
  services: RetailServiceDefinition[];
  choices: ServiceSelection[];
  currency?: string;
  disabled: boolean;
  onSave: () => void;
};

/**
 * The total is worked out from the current choices on each render, so it follows changes that are
 * not saved yet.
 */
export function CatalogDock({ services, choices, currency, disabled, onSave }: DockProps) {
  const text = useTexts(TEXTS);
  const { bottom } = useSafeAreaInsets();
  // Keeps at least 8 points below the button: an inset of 34 gives 34, an inset of 0 gives 8.
  return (
    <View style={[styles.dock, { paddingBottom: Math.max(bottom, 8) }]}>
      <View style={styles.total}>
        <Text style={ui.muted}>{text.total}</Text>
        <Text style={ui.heading}>{text.estimate(commerceMoney(selectedServicesFee(services, choices), currency))}</Text>
      </View>
      <Action label={text.confirm} disabled={disabled} onPress={onSave} style={styles.total} />
    </View>
  );
}

/**
 * Each entry has the English text first and the Chinese second. Entries with a changing part are
 * functions, and both languages must take the same argument.
 */
const TEXTS = texts({
  loadFailed: ['Services could not load.\nYour saved selection is unchanged.', '服务加载失败，已保存选择未改变。'],
  saveFailed: ['Services could not be saved.\nYour selections are kept. Please retry.', '服务保存失败，已保留选择，请重试。'],
  isUnavailable: [
    (name?: string) => `${name ?? 'Selected service'} is unavailable.\nRemove it before saving.`,
    (name) => `${name ?? '已选服务'} 不可用，请移除后保存。`,
  ],
  former: ['Previously selected service', '之前选择的服务'],
  remove: ['Unavailable · Remove', '不可用，点击移除'],
  total: ['Extra services total', '增值服务合计'],
  estimate: [(amount: string) => `Est. ${amount}`, (amount) => `预估 ${amount}`],
  confirm: ['Confirm', '确认'],
});

/**
 * `anchor` has no height, so the message takes no room between the list and the bar, and its
 * `zIndex` draws it above the list.
 */
const styles = StyleSheet.create({
  anchor: { height: 0, zIndex: 1 },
  unavailable: { minHeight: 44, paddingHorizontal: 16, justifyContent: 'center' },
  warning: { color: commerceColors.danger },
  dock: {
    paddingHorizontal: 16,
    paddingTop: 8,
    gap: 12,
    flexDirection: 'row',
    alignItems: 'center',
    borderTopWidth: 1,
    borderColor: commerceColors.divider,
    backgroundColor: commerceColors.surface,
  },
  total: { flex: 1 },
});
