/*
 * Draws the invitation card over a decorated background: the customer's initial and name, the code
 * in single cells, and a QR code. The card becomes part of a shared picture, so it has one fixed
 * size, its parts stand at fixed places, and its text ignores the phone's font setting. Name and
 * code are split by code points, not by UTF-16 units, so an emoji such as 😀 stays whole as the
 * initial. The QR code holds the referral address, or the app's address when there is none.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, Text, View } from 'react-native';
import type { ScreenshotShareProfile } from '@/core/contracts/screenshotSharing';
import { shareColors, shareFonts } from '@/features/sharing/tokens';
import { Image } from '@/platform/image';
import { QrCode } from '@/platform/qrCode';
import { shareAssets } from '@/ui/assets/share';

/**
 * The preview lays the page out at this width and adds this height below it, so both numbers
 * decide the proportions of the shared picture. A page of 1080 × 2400 becomes 402 × 893, and 402 ×
 * 1033 with the footer.
 */
export const FOOTER = { width: 402, height: 140 } as const;

/** The invitation below a shared screenshot. It looks the same on every phone, also with larger text. */
export const InvitationFooter = ({ profile }: { profile: ScreenshotShareProfile }) => (
  <View testID="screenshot-invitation-footer" style={styles.footer}>
    <Background />
    <View style={styles.identity}>
      <View style={styles.avatar}>
        <Text allowFontScaling={false} style={styles.initial}>
          {[...profile.displayName][0]?.toUpperCase()}
        </Text>
      </View>
      <Text allowFontScaling={false} numberOfLines={1} style={styles.name}>
        {profile.displayName} invites you
      </Text>
    </View>
    <Text allowFontScaling={false} style={styles.tagline}>
      Shop China. Shop on Velmora.
    </Text>
    <Text allowFontScaling={false} style={styles.label}>
      INVITATION CODE
    </Text>
    <View role="img" aria-label={`Invitation code ${profile.code}`} style={styles.code}>
      {[...profile.code].map((character, place) => (
        <View key={place} style={styles.cell}>
          <Text allowFontScaling={false} style={styles.character}>
            {character}
          </Text>
        </View>
      ))}
    </View>
    <QrCode
      value={profile.referralUrl ?? profile.appUrl}
      label="Scan to register with this invitation code"
      size={108}
      quietZone={12}
      logo={{ source: shareAssets.imgMarkSS, size: 21, margin: 2, radius: 5 }}
      style={styles.qrCode}
    />
  </View>
);

/**
 * Later children cover earlier ones, so the shade must stay last. It is nearly opaque on the left,
 * at .97, where the text stands, and lets more of the ornaments through on the right, at .67. The
 * `top` of an ornament is also its key, so it has to differ from the others in its list.
 */
const Background = () => (
  <View style={StyleSheet.absoluteFill}>
    <LinearGradient
      colors={['#121212', '#151510', '#292116']}
      locations={[0, 0.65, 1]}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 1 }}
      style={StyleSheet.absoluteFill}
    />
    <Image source={shareAssets.imgGoldFlow3S} style={styles.goldFlow} />
    {COINS.map(([size, right, top]) => (
      <Image key={top} source={shareAssets.imgCoin13S} style={[styles.ornament, { width: size, height: size, right, top }]} />
    ))}
    {SPARKLES.map(([source, size, right, top]) => (
      <Image key={top} source={source} style={[styles.ornament, { width: size, height: size, right, top }]} />
    ))}
    <LinearGradient
      colors={['rgba(18,18,18,.97)', 'rgba(18,18,18,.9)', 'rgba(18,18,18,.78)', 'rgba(18,18,18,.67)']}
      locations={[0, 0.42, 0.7, 1]}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 0 }}
      style={StyleSheet.absoluteFill}
    />
  </View>
);

/** Size, distance from the right, and distance from the top. */
const COINS = [
  [72, 30, -8],
  [54, -2, 44],
  [42, 83, 91],
  [48, -17, 106],
] as const;

/**
 * The picture comes first here; size, right and top follow in the same order as for the coins.
 */
const SPARKLES = [
  [shareAssets.imgSparkle112S, 5, 113, 13],
  [shareAssets.imgSparkle212S, 7, 34, 29],
  [shareAssets.imgSparkle312S, 4, 77, 78],
  [shareAssets.imgSparkle412S, 6, 10, 106],
  [shareAssets.imgSparkle512S, 4, 108, 129],
  [shareAssets.imgSparkle612S, 5, 52, 121],
] as const;

const { surface, ink, accent } = shareColors;

/**
 * The rows on the left are placed by hand within the height of 140: the name ends at 12 + 28 = 40,
 * the tagline at 47 + 24 = 71, the label at 77 + 15 = 92, and the code at 96 + 30 = 126. A code of
 * six characters ends 12 + 6 × 34 + 5 × 6 = 246 from the left, and each further one takes 40 more.
 * `overflow` cuts off what sticks out, such as the coins with a negative distance.
 */
const styles = StyleSheet.create({
  footer: { ...FOOTER, overflow: 'hidden', backgroundColor: ink },
  ornament: { position: 'absolute' },
  goldFlow: { position: 'absolute', width: 290, height: 240, right: -53, top: -59 },
  identity: { position: 'absolute', left: 12, top: 12, width: 250, flexDirection: 'row', alignItems: 'center', gap: 8 },
  avatar: {
    width: 28,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    backgroundColor: surface,
  },
  initial: { ...shareFonts.semibold, fontSize: 14, lineHeight: 20, color: ink },
  name: { flexShrink: 1, ...shareFonts.medium, fontSize: 14, lineHeight: 20, color: surface },
  tagline: { position: 'absolute', left: 12, top: 47, ...shareFonts.medium, fontSize: 17, lineHeight: 24, color: surface },
  label: { position: 'absolute', left: 12, top: 77, ...shareFonts.semibold, fontSize: 10, lineHeight: 15, color: accent },
  code: { position: 'absolute', left: 12, top: 96, flexDirection: 'row', gap: 6 },
  cell: {
    width: 34,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: accent,
    borderRadius: 4,
    backgroundColor: surface,
  },
  character: { ...shareFonts.regular, fontSize: 15, lineHeight: 20, color: ink },
  qrCode: { position: 'absolute', top: 16, right: 16 },
});
