/*
 * Lists the designed states under the headings of their groups and opens the one that is pressed.
 * The list comes wholly from VELMORA_STATE_PAGES, so a state added there appears here without a
 * change. A press passes the state's id as a parameter to the states route; the screen draws no
 * state itself.
 */
import { StyleSheet, Text, View } from 'react-native';
import { VELMORA_STATE_PAGES } from '@/features/states/statePages';
import { velmoraColors, velmoraTypography } from '@/ui/brand/tokens';
import { VelmoraHeader } from '@/ui/brand/VelmoraHeader';
import { VelmoraScreen } from '@/ui/brand/VelmoraScreen';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

/**
 * A Set drops repeats and keeps the order of first appearance, so groups are not sorted by number:
 * 2, 1, 2 would give 2, 1. The screen filters the pages again for each group, so the states of a
 * group need not be neighbours. Headings pad the number to two digits, as in G02 for 2.
 */
const GROUPS = [...new Set(VELMORA_STATE_PAGES.map(({ group }) => group))];

/** All designed states, to open and review them. */
export const StateScenarioIndexScreen = () => (
  <VelmoraScreen contentContainerStyle={styles.page}>
    <VelmoraHeader />
    <View>
      <Text role="heading" style={styles.title}>
        State scenarios
      </Text>
      <Text style={styles.text}>Open any approved state on its real Velmora business route.</Text>
    </View>
    {GROUPS.map((group) => (
      <View key={group}>
        <Text style={styles.group}>{`G${String(group).padStart(2, '0')}`}</Text>
        {VELMORA_STATE_PAGES.filter((state) => state.group === group).map(({ id, name, presentation }) => (
          <Pressable
            key={id}
            role="button"
            aria-label={`${id} ${name}`}
            onPress={() => openPage({ pathname: '/states', params: { state: id } })}
            style={({ pressed }) => [styles.row, pressed && styles.pressed]}
          >
            <View style={styles.words}>
              <Text style={styles.id}>{id}</Text>
              <Text style={styles.name}>{name}</Text>
            </View>
            <Text style={styles.kind}>{presentation.toUpperCase()}</Text>
          </Pressable>
        ))}
      </View>
    ))}
  </VelmoraScreen>
);

const { accentPressed, border, ink, muted, secondary, surfacePressed } = velmoraColors;

/**
 * The bottom padding of 88 keeps space free after the last row when the list is scrolled to its
 * end.
 */
const styles = StyleSheet.create({
  page: { gap: 12, paddingBottom: 88 },
  title: { ...velmoraTypography.heading, color: ink },
  text: { ...velmoraTypography.body, color: secondary },
  group: { paddingVertical: 8, fontSize: 13, lineHeight: 18, fontWeight: '800', color: secondary },
  row: { minHeight: 56, flexDirection: 'row', alignItems: 'center', borderBottomWidth: 1, borderBottomColor: border },
  pressed: { backgroundColor: surfacePressed },
  words: { flex: 1 },
  id: { fontSize: 11, lineHeight: 15, fontWeight: '800', color: accentPressed },
  name: { fontSize: 14, lineHeight: 20, color: ink },
  kind: { fontSize: 10, lineHeight: 14, color: muted },
});
