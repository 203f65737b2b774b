import createCode from 'qrcode-generator';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Image } from '@/platform/image';

createCode.stringToBytes = (text) => [...new TextEncoder().encode(text)];

type Props = {
  /** The text or address that a phone reads from it. */
  value: string;
  label: string;
  size: number;
  /** The white border, which is part of the size. Scanners need it. */
  quietZone: number;
  /** A picture in the centre, on a white ground. It may cover a quarter of the width. */
  logo?: { source: number; size: number; margin: number; radius: number };
  style?: StyleProp<ViewStyle>;
};

/** A QR code that can be read although a logo covers a part of it. */
export function QrCode({ value, label, size, quietZone, logo, style }: Props) {
  const ground = logo && logo.size + 2 * logo.margin;
  return (
    <View role="img" aria-label={label} style={[styles.code, { width: size, height: size, padding: quietZone }, style]}>
      <Image source={{ uri: drawn(value) }} contentFit="fill" style={styles.fill} />
      {logo && (
        <View style={[styles.logo, { width: ground, height: ground, borderRadius: logo.radius }]}>
          <Image source={logo.source} style={{ width: logo.size, height: logo.size }} />
        </View>
      )}
    </View>
  );
}

/** A GIF picture, as an address. */
function drawn(value: string): string {
  // 0 takes the smallest code that can hold the text. H repairs up to 30 % of it.
  const code = createCode(0, 'H');
  code.addData(value);
  code.make();
  return code.createDataURL(8, 0);
}

const styles = StyleSheet.create({
  code: { backgroundColor: '#FFFFFF', alignItems: 'center', justifyContent: 'center' },
  fill: { width: '100%', height: '100%' },
  logo: { position: 'absolute', backgroundColor: '#FFFFFF', alignItems: 'center', justifyContent: 'center' },
});
