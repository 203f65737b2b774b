/*
 * Runs the freight estimate page: it loads the countries and attributes, keeps the typed parcel
 * and shows the routes found for it. What the customer enters passes through one function, which
 * clears the comparison before it stores the change, so the form, the sheets and the reset button
 * all behave alike. The comparison hook reports a state, and that state picks the error, the hint,
 * the button text and the moment to scroll to the results. Both sheets are drawn here, because the
 * choice of which one is open is part of the page.
 */
import { useRef, useState } from 'react';
import { type ScrollViewInstance, StyleSheet, Text, View } from 'react-native';
import { mobileRepositories } from '@/backend/app/repositories';
import type { ShippingRepository } from '@/core/contracts/shipping';
import { countryOptions } from '@/core/rules/countries';
import { AttributeSheet, CountrySheet } from '@/features/parcels/estimate/ChoiceSheets';
import { EstimateForm } from '@/features/parcels/estimate/EstimateForm';
import {
  checkMeasures,
  DEFAULT_INPUT,
  type EstimateChoices,
  type EstimateInput,
  MEASURES,
  withChoices,
} from '@/features/parcels/estimate/estimateInput';
import { useRouteComparison } from '@/features/parcels/estimate/useRouteComparison';
import { FreightRouteCard } from '@/features/parcels/parcelParts';
import { VelmoraCard } from '@/ui/brand/controls';
import { velmoraColors as colors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { VelmoraHeader } from '@/ui/brand/VelmoraHeader';
import { VelmoraScreen } from '@/ui/brand/VelmoraScreen';
import { useForm } from '@/ui/hooks/useForm';
import { useLoad } from '@/ui/hooks/useLoad';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

type Repository = Pick<ShippingRepository, 'listFreightCountries' | 'listFreightAttributes' | 'estimate'>;

/** Compares what carriers would charge for a parcel, also without a sign-in. */
export function FreightEstimateScreen({ repository = mobileRepositories.shipping }: { repository?: Repository }) {
  // The answer serves three ends: it fills the sheets, corrects the typed input and unlocks the
  // compare button.
  const loading = useLoad(['freight choices'], () => loadChoices(repository), { isPublic: true });
  const choices = loading.data ?? NO_CHOICES;
  const [typed, setTyped] = useState(DEFAULT_INPUT);
  // Drops a country or attribute that isn't offered. It must wait for the data: checked against
  // the empty choices, the preset destination would be lost before the countries arrive.
  const input = loading.data ? withChoices(typed, choices) : typed;
  const { compare, clear, state, routes } = useRouteComparison(repository);
  /** The old prices are wrong as soon as anything changes. */
  const change = (changes: Partial<EstimateInput>) => {
    clear();
    // Builds on the corrected input, not on the typed one, so a replaced destination or a dropped
    // attribute is stored with the next change.
    setTyped({ ...input, ...changes });
  };
  // The form owns no values. It shows the corrected input and reports each edit to the function
  // above, which is how an edit also clears the routes.
  const form = useForm({
    values: input,
    onChange: change,
    order: MEASURES,
    check: checkMeasures,
    // The countries go along with the values. They are loaded by the time the button can be
    // pressed, as it stays disabled until then.
    submit: async (values) => compare(values, choices.countries),
  });
  // One value for both sheets, so they can't be open together; undefined means that neither is.
  const [sheet, setSheet] = useState<'country' | 'attributes'>();
  // Kept here and not in the sheet, so the search text is still there when the attributes are
  // opened again.
  const [attributeSearch, setAttributeSearch] = useState('');
  const isComparing = state === 'comparing';

  // Lets the results scroll the page once their position is known. If they start at 700, the page
  // moves to 684, which leaves 16 above the card.
  const page = useRef<ScrollViewInstance>(null);

  // A failed load of the choices is reported ahead of any comparison error, and only then is the
  // retry callback passed, which makes its button appear.
  return (
    <VelmoraScreen scroller={page}>
      <VelmoraHeader />
      <View style={[styles.row, styles.head]}>
        <Text role="heading" style={styles.title}>
          Freight Estimate
        </Text>
        <HelpLink label="Estimate guide" />
      </View>
      <View style={styles.notice}>
        <MaterialIcon name="info-outline" size={18} color={colors.ink} />
        <Text style={[styles.text, styles.grow]}>
          <Text style={styles.bold}>{'Estimates only. '}</Text>
          Final shipping cost is based on the actual weight and size measured at our warehouse.
        </Text>
      </View>
      <EstimateForm
        form={form}
        choices={choices}
        error={loading.failed ? 'Shipping choices could not be loaded.' : ERRORS.get(state)}
        onRetryChoices={loading.failed ? loading.retry : undefined}
        isComparing={isComparing}
        disabled={isComparing || !loading.data}
        onCountry={() => setSheet('country')}
        onAttributes={() => setSheet('attributes')}
        onReset={() => change(DEFAULT_INPUT)}
      />
      <View
        // each answer draws it again, and is then scrolled into sight: the form is higher than the screen
        key={state}
        onLayout={({ nativeEvent }) =>
          state === 'done' && page.current?.scrollTo({ y: nativeEvent.layout.y - 16, animated: true })
        }
      >
        <VelmoraCard
          title={
            <>
              {'2. Available routes '}
              <Text style={styles.light}>(estimates)</Text>
            </>
          }
        >
          {routes.map((route) => (
            <View key={route.routeId} style={styles.route}>
              <FreightRouteCard route={route} />
            </View>
          ))}
          {routes.length === 0 && (
            <View aria-live="polite" style={styles.hint}>
              <MaterialIcon name="flight-takeoff" size={28} color={colors.muted} />
              <Text style={[styles.muted, styles.centred]}>{HINTS.get(state) ?? START}</Text>
            </View>
          )}
        </VelmoraCard>
      </View>
      <VelmoraCard title="3. Before you ship" action={<HelpLink label="View all" />}>
        <View style={styles.chips}>
          {QUESTIONS.map((question) => (
            <HelpLink key={question} isChip label={question} />
          ))}
        </View>
      </VelmoraCard>
      {sheet === 'country' && (
        <CountrySheet
          countries={choices.countries}
          onClose={() => setSheet(undefined)}
          onChoose={(destination) => {
            change({ destination });
            // One country is the full answer, so the sheet closes at once. The attribute sheet
            // stays open instead, as several may be pressed.
            setSheet(undefined);
          }}
        />
      )}
      {sheet === 'attributes' && (
        <AttributeSheet
          groups={choices.groups}
          chosen={input.attributeCodes}
          typed={attributeSearch}
          onType={setAttributeSearch}
          onChange={(attributeCodes) => change({ attributeCodes })}
          onClose={() => setSheet(undefined)}
        />
      )}
    </VelmoraScreen>
  );
}

/**
 * The label changes only the wording: each of these links opens the help center's start page. The
 * chip look is added for the questions.
 */
const HelpLink = ({ label, isChip = false }: { label: string; isChip?: boolean }) => (
  <Pressable
    role="link"
    aria-label={label}
    onPress={() => openPage('/help-center')}
    style={[styles.row, styles.link, isChip && styles.chip]}
  >
    <MaterialIcon name="help-outline" size={16} color={colors.secondary} />
    <Text style={[styles.text, styles.linkText]}>{label}</Text>
  </Pressable>
);

const QUESTIONS = ['What is billable weight?', 'Why is my estimated weight higher?', 'What items are prohibited?'];

async function loadChoices(repository: Repository): Promise<EstimateChoices> {
  // Both lists load side by side, and if either fails the whole load fails, so the form never gets
  // one without the other. The country method is optional: the built-in list steps in when the
  // repository doesn't have it, not when its call fails.
  const [countries, groups] = await Promise.all([
    repository.listFreightCountries?.() ?? countryOptions('en'),
    repository.listFreightAttributes(),
  ]);
  return { countries, groups };
}

/**
 * A constant outside the component, so it is the same object on each render while nothing is
 * loaded.
 */
const NO_CHOICES: EstimateChoices = { countries: [], groups: [] };

const START = 'Enter your parcel details and compare routes to see live estimates.';

/**
 * Read only while there are no routes, so 'done' here means an answer without a match. States that
 * aren't listed fall back to the start text. The key type allows undefined so that the state can
 * be looked up as it is.
 */
const HINTS = new Map<string | undefined, string>([
  ['comparing', 'Comparing shipping routes…'],
  ['done', 'No shipping routes match these parcel details. Try another destination, weight, dimensions or product attributes.'],
]);

/**
 * Any other state finds nothing here, and the form then gets no error.
 */
const ERRORS = new Map<string | undefined, string>([
  ['invalid', 'Enter a valid destination, weight, and parcel dimensions.'],
  ['failed', 'Freight quotes are temporarily unavailable.'],
]);

/**
 * The light style undoes the weight of the title it is nested in. The link text may shrink, so a
 * long question breaks inside its chip.
 */
const styles = StyleSheet.create({
  // the link moves below a title in large text
  head: { flexWrap: 'wrap' },
  title: { ...velmoraTypography.heading, flex: 1, minWidth: '55%', color: colors.ink },
  row: { gap: 8, flexDirection: 'row', alignItems: 'center' },
  link: { minHeight: 44 },
  linkText: { flexShrink: 1 },
  chips: { gap: 8, flexDirection: 'row', flexWrap: 'wrap' },
  chip: { paddingHorizontal: 12, borderWidth: 1, borderColor: colors.borderStrong, borderRadius: velmoraRadius.full },
  grow: { flex: 1 },
  text: { ...velmoraTypography.body, color: colors.ink },
  bold: { fontWeight: '700' },
  light: { fontWeight: '400', color: colors.secondary },
  muted: { ...velmoraTypography.body, color: colors.secondary },
  centred: { textAlign: 'center' },
  notice: { padding: 12, gap: 8, flexDirection: 'row', borderRadius: velmoraRadius.xl, backgroundColor: colors.accentSoft },
  route: { paddingVertical: 10, borderBottomWidth: 1, borderBottomColor: colors.border },
  hint: { padding: 20, gap: 8, alignItems: 'center' },
});
