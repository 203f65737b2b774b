/*
 * Draws a black page with a centred white 404 and a short message, without any state or way to
 * navigate.
 */
import { StyleSheet, Text, View } from 'react-native';

export function UnknownRouteScreen() {
  return (
    <View style={styles.page}>
      <View style={styles.row}>
        <Text role="heading" style={styles.code}>
          404
        </Text>
        <View style={styles.divider} />
        <Text style={styles.text}>This page could not be found.</Text>
      </View>
    </View>
  );
}

/**
 * `absoluteFill` takes the page out of the layout and stretches it over its parent, and `zIndex`
 * lifts it above its siblings there.
 */
const styles = StyleSheet.create({
  page: {
    ...StyleSheet.absoluteFill,
    zIndex: 100,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#000000',
  },
  row: { gap: 20, flexDirection: 'row', alignItems: 'center' },
  code: { fontSize: 24, fontWeight: '500', color: '#FFFFFF' },
  divider: { width: 1, height: 48, backgroundColor: '#555555' },
  text: { fontSize: 14, color: '#FFFFFF' },
});
