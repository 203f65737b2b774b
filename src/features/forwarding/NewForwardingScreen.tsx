/*
 * Lets a customer copy the warehouse address, enter a parcel's details and send them to the
 * repository. What is typed is autosaved per customer and put back when the screen opens again,
 * until a submission succeeds. Submitting goes through announceParcel, which uses a second stored
 * record to sort out requests whose answer was lost. Draft and record are made once per mount, for
 * the customer in the session at that moment. The form's result drives the box at the end of the
 * page, from which an empty form can be started.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { type ScrollViewInstance, StyleSheet, Text, View } from 'react-native';
import { mobileRepositories } from '@/backend/app/repositories';
import { mobileSessionStore } from '@/backend/app/session';
import type { ForwardingRepository, ForwardingWarehouseAddress } from '@/core/contracts/forwarding';
import { mobileStorage } from '@/core/state/privacy';
import { AddressFailure } from '@/features/forwarding/AddressFailure';
import { createParcelDraft } from '@/features/forwarding/parcelDraft';
import { ParcelForm } from '@/features/forwarding/ParcelForm';
import {
  announceParcel,
  checkPreAlert,
  detailsOf,
  EMPTY_PRE_ALERT,
  PRE_ALERT_FIELDS,
  type PreAlertForm,
  preAlertFailure,
  preAlertInput,
} from '@/features/forwarding/preAlert';
import { createUnsettled } from '@/features/payments/unsettled';
import { StepNumber, Unfinished } from '@/ui/brand/formParts';
import { textStyles } from '@/ui/brand/textStyles';
import { allowCamera } from '@/platform/camera';
import { VelmoraButton, VelmoraCard, VelmoraFormError } from '@/ui/brand/controls';
import { velmoraColors as colors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { VelmoraScreen } from '@/ui/brand/VelmoraScreen';
import { VelmoraSubHeader } from '@/ui/brand/VelmoraSubHeader';
import { Choice } from '@/ui/Choice';
import { Column } from '@/ui/Column';
import { useAutosave } from '@/ui/hooks/useAutosave';
import { useCopy } from '@/ui/hooks/useCopy';
import { useForm } from '@/ui/hooks/useForm';
import { useLoad } from '@/ui/hooks/useLoad';
import { MaterialIcon, type MaterialIconName } from '@/ui/MaterialIcon';
import { leaveTo } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

/**
 * Everything has a default, so a route can draw the screen without props while a test passes its
 * own. The screen itself never calls list; it is here because announceParcel needs it after a
 * failed request.
 */
type Props = {
  repository?: Pick<ForwardingRepository, 'getWarehouseAddress' | 'createPreAlert' | 'list'>;
  requestCameraPermission?(): Promise<boolean>;
  storage?: typeof mobileStorage;
};

/** Tells the warehouse that a parcel is coming, so that it finds its customer. */
export function NewForwardingScreen({
  repository = mobileRepositories.forwarding,
  requestCameraPermission = allowCamera,
  storage = mobileStorage,
}: Props) {
  // Feeds only the first card, so a failed load offers a retry there and doesn't stop the customer
  // from submitting. During the retry the table stands in its place again.
  const loading = useLoad(['warehouse address'], () => repository.getWarehouseAddress(), { on: 'open' });
  const address = loading.data;
  // Read once, so a change of customer in the store can't move a mounted form to somebody else's
  // draft.
  const [customerId] = useState(() => mobileSessionStore.getState().customerId ?? '');
  // Must stay the same object between renders: it remembers which form was sent, and a new one
  // would let autosave store that form again.
  const [draft] = useState(() => createParcelDraft(customerId, storage));
  // The number of an announcement without a known outcome. It lies in storage, so it is still
  // there for the next mount.
  const [last] = useState(() => createUnsettled('parcel', customerId, storage));
  const form = useForm({
    initial: EMPTY_PRE_ALERT,
    order: PRE_ALERT_FIELDS,
    check: checkPreAlert,
    // The order matters. If announceParcel throws, finish isn't reached and the draft stays stored
    // for another try. finish swallows a failed removal, so an announced parcel isn't reported as
    // a failure because of the storage.
    submit: async (values, once) => {
      // The key comes from useForm. The screen's test expects a second press with unchanged values
      // to send an equal request, key included.
      const parcel = await once((key) =>
        announceParcel({ ...preAlertInput(values), idempotencyKey: `mobile_forwarding_${key}` }, repository, last),
      );
      await draft.finish(values);
      return parcel;
    },
  });
  // After a submission keep ignores the very object that finish received. An edit makes a
  // different object, and that is stored as a new draft.
  useAutosave(form.values, draft.keep, form.busy);
  const [isOld, setOld] = useState(false);
  // An effect event sees the form as it is when the draft arrives, not as it was when loading
  // began, and needs no place among the effect's dependencies.
  const restore = useEffectEvent((kept: PreAlertForm | undefined) => {
    // Compares identity, not content: only the object that the form began with counts as
    // untouched. Whatever was typed while the storage was being read wins over the draft.
    if (!kept || form.values !== EMPTY_PRE_ALERT) return;
    form.set(kept);
    setOld(true);
  });
  // The draft object never changes, so a later render doesn't load again. load answers undefined
  // instead of rejecting, so the promise can be dropped.
  useEffect(() => void draft.load().then(restore), [draft]);
  // Serves both the note about an old draft and the button for another parcel. Once autosave
  // passes the empty form to keep, its JSON equals that of EMPTY_PRE_ALERT, and the stored draft
  // is removed rather than overwritten.
  const startAgain = () => {
    form.set(EMPTY_PRE_ALERT);
    form.dismiss();
    setOld(false);
  };
  const { result: created } = form;
  const { hasConfirmed } = form.values;
  const scroll = useRef<ScrollViewInstance>(null);
  // The declared value is left out because ParcelForm shows that error next to its field. These
  // four share one sentence, so showing the first one found is enough.
  const incomplete = (['trackingNo', 'parcelName', 'category', 'hasConfirmed'] as const).map((name) => form.field(name).error);
  // A field that needs attention comes before the failure of an earlier request. With neither,
  // this is empty.
  const error = incomplete.find(Boolean) ?? (form.failure && preAlertFailure(form.failure.error));

  return (
    <VelmoraScreen scroller={scroll}>
      <VelmoraSubHeader />
      <Text role="heading" style={styles.title}>
        Pre-declare Package
      </Text>
      <Text style={textStyles.muted}>
        Pre-declare your package before it arrives at our China warehouse to speed up processing.
      </Text>
      <Steps />
      <VelmoraCard>
        <StepHeading
          number="1"
          title="Copy warehouse address"
          copy="Use the address below as the shipping address when buying from Chinese stores."
          icon="assignment"
        />
        {loading.failed && !loading.loading ? <AddressFailure onRetry={loading.retry} /> : <AddressTable address={address} />}
        <Text style={textStyles.muted}>
          {`Include your recipient code (${address?.recipient ?? 'your member code'}) on the package or invoice.`}
        </Text>
      </VelmoraCard>
      <VelmoraCard>
        <StepHeading
          number="2"
          title="Enter parcel information"
          copy="Fill in the details of the package you are sending."
          icon="inventory-2"
        />
        {isOld && !created && <Unfinished disabled={form.busy} onStartAgain={startAgain} />}
        <ParcelForm form={form} requestCameraPermission={requestCameraPermission} />
      </VelmoraCard>
      <VelmoraCard>
        <StepHeading
          number="3"
          title="Submit declaration"
          copy="Confirm and submit your declaration so we can prepare for your package."
          icon="send"
        />
        <View style={styles.warning}>
          {WARNINGS.map((warning) => (
            <Text key={warning} style={textStyles.muted}>{`• ${warning}`}</Text>
          ))}
        </View>
        <Choice
          role="checkbox"
          label={CONFIRMATION}
          chosen={hasConfirmed}
          onPress={() => form.set({ hasConfirmed: !hasConfirmed })}
          style={styles.confirmation}
        >
          <MaterialIcon name={hasConfirmed ? 'check-box' : 'check-box-outline-blank'} size={22} color={colors.ink} />
          <Text style={[textStyles.body, styles.grow]}>{CONFIRMATION}</Text>
        </Choice>
        <VelmoraFormError>{error}</VelmoraFormError>
        <VelmoraButton disabled={form.busy} onPress={() => void form.submit()}>
          {form.busy ? 'Submitting…' : 'Submit pre-declaration'}
        </VelmoraButton>
      </VelmoraCard>
      {created && (
        <View
          role="alert"
          aria-live="polite"
          // Appears again after each answer. The button that was pressed can be at the lower edge of the screen.
          onLayout={() => scroll.current?.scrollToEnd({ animated: true })}
          style={styles.result}
        >
          <MaterialIcon name={created.isEarlier ? 'info-outline' : 'check-circle'} size={32} color={colors.success} />
          <Text style={textStyles.strong}>{created.isEarlier ? 'Package was already pre-declared' : 'Package pre-declared'}</Text>
          <Text selectable style={textStyles.muted}>{`${created.preAlertNo} · ${created.trackingNo}`}</Text>
          {created.isEarlier && (
            <Text style={[textStyles.body, styles.centred]}>
              {`These details count: ${detailsOf(created)}. To change them, contact support.`}
            </Text>
          )}
          <VelmoraButton secondary onPress={() => leaveTo('/warehouse')}>
            View warehouse
          </VelmoraButton>
          {/* otherwise the next parcel could get the note of this one */}
          <VelmoraButton
            secondary
            onPress={() => {
              startAgain();
              // The pressed button is at the end of the page, far below the fields for the next
              // parcel.
              scroll.current?.scrollTo({ y: 0 });
            }}
          >
            Pre-declare another package
          </VelmoraButton>
        </View>
      )}
    </VelmoraScreen>
  );
}

/**
 * Used both as the accessible label and as the visible text, so the two can't drift apart.
 */
const CONFIRMATION =
  "I confirm the information is accurate and I have read and agree to follow Velmora's terms and prohibited items policy.";

/**
 * Each sentence is also its React key, so no two may be equal.
 */
const WARNINGS = [
  'Please ensure the tracking number is correct and trackable.',
  'False or inaccurate declaration may cause delays or additional fees.',
  'Do not send prohibited items.',
];

/**
 * A fixed picture of the procedure: the first step is marked as current whatever the form holds.
 * Each later step draws the line to the one before it. With columns of equal width, right 66% and
 * width 68% make it run from 66% of the previous column to 34% of its own, which leaves the middle
 * of both free for the numbers. Only the line before step 2 has the accent colour.
 */
const Steps = () => (
  <View style={styles.steps}>
    {['Copy warehouse\naddress', 'Enter parcel\ninformation', 'Submit declaration'].map((label, index) => (
      <Column key={label} word={70} style={styles.step}>
        {index > 0 && <View style={[styles.line, index === 1 && styles.current]} />}
        <StepNumber of={index + 1} isCurrent={index === 0} />
        <Text style={[textStyles.muted, styles.centred]}>{label}</Text>
      </Column>
    ))}
  </View>
);

type HeadingProps = { number: string; title: string; copy: string; icon: MaterialIconName };

const StepHeading = ({ number, title, copy, icon }: HeadingProps) => (
  <View style={styles.heading}>
    <View style={styles.tile}>
      <MaterialIcon name={icon} size={22} color={colors.ink} />
    </View>
    <View style={styles.grow}>
      <Text role="heading" style={textStyles.strong}>{`${number}. ${title}`}</Text>
      <Text style={textStyles.muted}>{copy}</Text>
    </View>
  </View>
);

/**
 * Without an address, during loading, each row says so and can't be copied.
 */
function AddressTable({ address }: { address?: ForwardingWarehouseAddress }) {
  const { copy, isCopied } = useCopy();
  // The label is the React key and part of the button's name, as in "Copy Phone". The const
  // assertion keeps each row a pair, so that label and value have their own types.
  const rows = [
    ['Recipient', address?.recipient],
    ['Phone', address?.phone],
    ['Postal code', address?.postalCode],
    ['Address', address?.fullAddress],
  ] as const;
  // An empty value is shown as it is, without the loading text, but its button is disabled too.
  // The check mark goes by value, so two rows with the same text would show it together.
  const lines = rows.map(([label, value]) => (
    <View key={label} style={styles.addressRow}>
      <Text style={[textStyles.muted, styles.addressLabel]}>{label}</Text>
      <Text style={[textStyles.body, styles.grow]}>{value ?? 'Loading…'}</Text>
      <Pressable
        role="button"
        aria-label={`Copy ${label}`}
        disabled={!value}
        onPress={() => value && copy(value)}
        style={styles.copy}
      >
        <MaterialIcon
          name={value && isCopied(value) ? 'check' : 'content-copy'}
          size={18}
          color={value ? colors.ink : colors.muted}
        />
      </Pressable>
    </View>
  ));
  return <View>{lines}</View>;
}

/**
 * The fixed label width makes all values begin at the same place, and the copy button is as high
 * as the row's minimum of 44.
 */
const styles = StyleSheet.create({
  grow: { flex: 1 },
  centred: { textAlign: 'center' },
  title: { ...velmoraTypography.heading, color: colors.ink },
  steps: { paddingVertical: 8, rowGap: 8, flexDirection: 'row', flexWrap: 'wrap' },
  step: { gap: 4, alignItems: 'center' },
  line: { position: 'absolute', top: 11, right: '66%', width: '68%', height: 2, backgroundColor: colors.borderStrong },
  current: { backgroundColor: colors.accent },
  heading: { gap: 12, flexDirection: 'row', alignItems: 'center' },
  tile: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: velmoraRadius.xl,
    backgroundColor: colors.accent,
  },
  addressRow: {
    minHeight: 44,
    paddingVertical: 4,
    gap: 8,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1,
    borderBottomColor: colors.border,
  },
  addressLabel: { width: 76 },
  copy: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  warning: { padding: 12, gap: 4, borderRadius: velmoraRadius.lg, backgroundColor: colors.warningSoft },
  confirmation: { minHeight: 44, gap: 10, flexDirection: 'row', alignItems: 'center' },
  result: { padding: 16, gap: 8, alignItems: 'center', borderRadius: velmoraRadius.card, backgroundColor: colors.successSoft },
});
