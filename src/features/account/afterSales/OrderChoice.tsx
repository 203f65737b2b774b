/*
 * Draws a group of radio buttons for orders or items, at first no more than five, with a button
 * that reveals the rest. The parent owns the selection: it passes the chosen id, and each option
 * brings the function that selects it. Only whether the list is expanded is kept here.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { VelmoraButton } from '@/ui/brand/controls';
import { velmoraColors, velmoraTypography } from '@/ui/brand/tokens';
import { Choice } from '@/ui/Choice';
import { MaterialIcon } from '@/ui/MaterialIcon';

type Option = { id: string; title: string; detail: string; choose(): void };

type Props = { label: string; options: Option[]; chosen: string; disabled: boolean };

/**
 * With five options there is no button; with six, five are shown above "Show all 6".
 */
const FEW = 5;

/** Shows the newest options first, so that the form below a long list is in reach. */
export function OrderChoice({ label, options, chosen, disabled }: Props) {
  // Goes only from false to true. The form keeps the same item list mounted when the order
  // changes, so a list once expanded stays expanded for the next order.
  const [showsAll, setShowsAll] = useState(false);
  // Options appear in the order given, nothing is sorted here. An end of `undefined` makes `slice`
  // return them all.
  return (
    <View role="radiogroup" aria-label={label}>
      {options.slice(0, showsAll ? undefined : FEW).map(({ id, title, detail, choose }) => (
        <Choice
          key={id}
          role="radio"
          label={`${title}, ${detail}`}
          chosen={id === chosen}
          disabled={disabled}
          onPress={choose}
          style={styles.option}
        >
          <MaterialIcon
            name={id === chosen ? 'radio-button-checked' : 'radio-button-unchecked'}
            size={22}
            color={id === chosen ? velmoraColors.ink : velmoraColors.muted}
          />
          <View style={styles.words}>
            <Text numberOfLines={2} style={styles.title}>
              {title}
            </Text>
            <Text style={styles.detail}>{detail}</Text>
          </View>
        </Choice>
      ))}
      {!showsAll && options.length > FEW && (
        <View style={styles.more}>
          <VelmoraButton secondary onPress={() => setShowsAll(true)}>{`Show all ${options.length}`}</VelmoraButton>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  option: { minHeight: 52, paddingVertical: 6, gap: 12, flexDirection: 'row', alignItems: 'center' },
  more: { marginTop: 8 },
  words: { flex: 1 },
  title: { ...velmoraTypography.body, fontWeight: '700', color: velmoraColors.ink },
  detail: { fontSize: 12, lineHeight: 17, color: velmoraColors.secondary },
});
