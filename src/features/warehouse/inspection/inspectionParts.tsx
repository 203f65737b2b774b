/*
 * Draws the small pieces of the review page: a number, a decision button and a checklist row. They
 * keep no state and judge nothing themselves. The caller passes the finished text and a flag or
 * tone, which only selects colours and icons.
 */
import { StyleSheet, Text, View } from 'react-native';
import { velmoraColors } from '@/ui/brand/tokens';
import { MaterialIcon, type MaterialIconName } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';

/**
 * `value` is already formatted text, so the caller adds a sign such as "+2". `alert` colours the
 * value red and leaves the label as it is.
 */
type StatProps = { label: string; value: string; alert?: boolean };

/** A number with its label. */
export const Stat = ({ label, value, alert = false }: StatProps) => (
  <View style={styles.stat}>
    <Text style={styles.statLabel}>{label}</Text>
    <Text style={[styles.statValue, alert && styles.alert]}>{value}</Text>
  </View>
);

/**
 * Screen readers get the title as the name and the description as the value of the button. `tone`
 * changes only the background and the colour of the icon; without it the button is neutral.
 */
type DecisionProps = {
  title: string;
  description: string;
  icon: MaterialIconName;
  onPress: () => void;
  /**
   * Blocks the press and also fades the button to half opacity.
   */
  disabled?: boolean;
  tone?: 'accept';
};

/** A button for one possible decision. */
export const Decision = ({ title, description, icon, onPress, disabled = false, tone }: DecisionProps) => (
  <Pressable
    role="button"
    aria-label={title}
    aria-valuetext={description}
    disabled={disabled}
    onPress={onPress}
    style={[styles.decision, tone === 'accept' && styles.accept, disabled && styles.inactive]}
  >
    <MaterialIcon name={icon} size={24} color={tone === 'accept' ? velmoraColors.success : warehouseColors.ink} />
    <View style={styles.decisionTexts}>
      <Text style={styles.decisionTitle}>{title}</Text>
      <Text style={styles.description}>{description}</Text>
    </View>
    <MaterialIcon name="chevron-right" size={20} color={warehouseColors.muted} />
  </Pressable>
);

/**
 * Exported because `checklistOf` builds these rows as plain data, which `ReviewContent` spreads
 * into `CheckRow`. `isFine` alone decides the background, the icon, the colour of the value and
 * the tick at the end.
 */
export type CheckRowProps = { label: string; value: string; isFine: boolean };

/** One line of the warehouse's checklist. */
export const CheckRow = ({ label, value, isFine }: CheckRowProps) => (
  <View style={[styles.check, !isFine && styles.doubtful]}>
    <MaterialIcon name={isFine ? 'verified-user' : 'warning-amber'} size={18} color={isFine ? velmoraColors.success : WARNING} />
    <Text style={styles.checkLabel}>{label}</Text>
    <Text style={[styles.checkValue, !isFine && styles.doubt]}>{value}</Text>
    {isFine && <MaterialIcon name="check" size={16} color={velmoraColors.success} />}
  </View>
);

const { ink, muted, canvas } = warehouseColors;
// the brand's amber and green are too pale for text on white
const WARNING = warehouseColors.warning;
/**
 * Only for the text of the value; the icons of a fine row keep the brand's green. `WARNING` serves
 * both the icon and the text of a doubtful row.
 */
const FINE = warehouseColors.success;

/**
 * `stat` spreads its content vertically, so the numbers stay level at the bottom even if one label
 * wraps. `checkValue` may shrink, so a long value wraps beside its label. Its colour is `FINE`
 * until `doubt`, later in the style array, replaces it.
 */
const styles = StyleSheet.create({
  stat: { flex: 1, gap: 4, alignItems: 'center', justifyContent: 'space-between' },
  statLabel: { ...warehouseFonts.regular, fontSize: 12, lineHeight: 16, color: muted, textAlign: 'center' },
  statValue: { ...warehouseFonts.bold, fontSize: 22, lineHeight: 28, color: ink },
  alert: { color: '#C53E3E' },
  decision: {
    padding: 12,
    gap: 12,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 8,
    backgroundColor: canvas,
  },
  accept: { backgroundColor: velmoraColors.successSoft },
  inactive: { opacity: 0.5 },
  decisionTexts: { flex: 1, gap: 2 },
  decisionTitle: { ...warehouseFonts.semibold, fontSize: 14, lineHeight: 20, color: ink },
  description: { ...warehouseFonts.regular, fontSize: 12, lineHeight: 17, color: warehouseColors.description },
  check: {
    minHeight: 36,
    paddingVertical: 6,
    paddingHorizontal: 8,
    gap: 8,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 8,
  },
  doubtful: { backgroundColor: velmoraColors.warningSoft },
  checkLabel: { flex: 1, ...warehouseFonts.regular, fontSize: 13, lineHeight: 18, color: ink },
  checkValue: { flexShrink: 1, ...warehouseFonts.medium, fontSize: 13, lineHeight: 18, color: FINE, textAlign: 'right' },
  doubt: { color: WARNING },
});
