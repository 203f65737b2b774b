/*
 * Draws small warehouse graphics: icons looked up by name, and a checkbox made of plain views.
 * Both are hidden from screen readers, so whatever surrounds them must carry the name.
 */
import { StyleSheet, View } from 'react-native';
import { warehouseAssets } from '@/ui/assets/warehouse';
import { RecoverableAssetImage } from '@/ui/RecoverableAssetImage';
import { warehouseColors } from '@/ui/warehouse/tokens';

type IconProps = { name: keyof typeof warehouseAssets; opacity?: number; tintColor?: string };

export function WarehouseIcon({ name, opacity, tintColor }: IconProps) {
  // The caller's opacity wins over the asset's own, and 1 applies when neither is set. Because of
  // `??`, a caller's 0 counts too.
  const { source, size, opacity: ownOpacity = 1 } = warehouseAssets[name];
  const style = { width: size, height: size, opacity: opacity ?? ownOpacity };
  return <RecoverableAssetImage aria-hidden source={source} contentFit="contain" tintColor={tintColor} style={style} />;
}

/** Only draws the checkbox. The row around it handles presses and tells screen readers the state. */
export function WarehouseCheckbox({ checked = false, disabled = false }) {
  return (
    <View aria-hidden style={[styles.box, checked && styles.checked, disabled && styles.disabled]}>
      {checked && <View style={styles.tick} />}
    </View>
  );
}

/**
 * The tick is a box with only its right and bottom borders, turned by 45 degrees. A box that is
 * checked and disabled keeps the dark fill, as `disabled` changes only the border.
 */
const styles = StyleSheet.create({
  box: {
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderColor: warehouseColors.ink,
    borderRadius: 5,
    pointerEvents: 'none',
  },
  checked: { backgroundColor: warehouseColors.ink },
  disabled: { borderColor: warehouseColors.border },
  tick: {
    width: 7,
    height: 11,
    marginTop: -3,
    borderRightWidth: 2.5,
    borderBottomWidth: 2.5,
    borderColor: warehouseColors.accent,
    transform: [{ rotate: '45deg' }],
  },
});
