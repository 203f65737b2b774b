/*
 * Draws the reward card as a stack of layers, where later elements lie over earlier ones, so their
 * order matters. The background gradient comes first, then the glow and the small pictures, then
 * two shades that darken them, and the text last.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, Text, View } from 'react-native';
import { InvitationMotion, useInvitationTimeline } from '@/features/auth/invitationMotion';
import { AuthIcon } from '@/features/auth/kit/controls';
import { authStyles } from '@/features/auth/kit/styles';
import { authColors, authFonts } from '@/features/auth/tokens';
import { authAssets } from '@/ui/assets/auth';

/** The reward for an invitation, with an animation. */
export function RewardCard() {
  // One progress value is shared by the glow and all the pictures, so they follow the same
  // timeline and differ by their nodeId.
  const progress = useInvitationTimeline();
  return (
    <View style={styles.card}>
      <LinearGradient
        colors={['#121212', '#151510', '#292116']}
        locations={[0, 0.65, 1]}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={StyleSheet.absoluteFill}
      />
      <InvitationMotion nodeId="5511:467629" progress={progress} style={[styles.node, styles.glow]}>
        <View style={styles.glowPicture}>
          <AuthIcon source={authAssets.gold} width={290.002} height={240.002} />
        </View>
      </InvitationMotion>
      {REWARD_PICTURES.map(([nodeId, source, right, top, size]) => (
        <InvitationMotion key={nodeId} nodeId={nodeId} progress={progress} style={[styles.node, { right, top }]}>
          <AuthIcon source={source} width={size} />
        </InvitationMotion>
      ))}
      <LinearGradient colors={SHADE} start={{ x: 0.35, y: 0 }} end={{ x: 0.9, y: 0 }} style={StyleSheet.absoluteFill} />
      <LinearGradient colors={SHADE} start={{ x: 0, y: 1 }} end={{ x: 0, y: 0.6 }} style={StyleSheet.absoluteFill} />
      <Text style={styles.title}>Up to 5% commission</Text>
      <Text style={[authStyles.caption, styles.text]}>
        Your inviter earns a commission when you shop. Share your own code with friends to earn rewards when they sign up and make
        a purchase.
      </Text>
    </View>
  );
}

/** The layer's id in the design, its picture, its distance from the top right corner, and its size. */
const REWARD_PICTURES: [nodeId: string, source: number, right: number, top: number, size: number][] = [
  ['5511:467634', authAssets.coin, 30, -8, 72],
  ['5511:467635', authAssets.coin, -2, 44, 54],
  ['5511:467636', authAssets.coin, 83, 91, 42],
  ['5511:467637', authAssets.coin, -17, 106, 48],
  ['5511:467638', authAssets.sparkle1, 113, 13, 5],
  ['5511:467639', authAssets.sparkle2, 34, 29, 7],
  ['5511:467640', authAssets.sparkle3, 77, 78, 4],
  ['5511:467641', authAssets.sparkle4, 10, 106, 6],
  ['5511:467642', authAssets.sparkle5, 108, 129, 4],
  ['5511:467643', authAssets.sparkle6, 52, 121, 5],
];

/**
 * Used twice, and only the opacity changes. Across a card 300 wide it is full up to 105 (0.35) and
 * gone at 270 (0.9), which darkens the side of the text. On a card 160 high, the other one fades
 * from the bottom edge up to 96 (0.6).
 */
const SHADE = ['rgba(18, 18, 18, 0.7)', 'rgba(18, 18, 18, 0)'] as const;

/**
 * Some pictures have negative offsets and stick out, so overflow cuts them at the rounded edge.
 * The glow picture starts at -39 - 20 = -59 from the top. On a card 358 wide, the text ends at 16
 * + 220 = 236 at most, about where the leftmost coin begins (358 - 83 - 42 = 233).
 */
const styles = StyleSheet.create({
  card: { minHeight: 160, padding: 16, gap: 8, justifyContent: 'center', overflow: 'hidden', borderRadius: 14 },
  node: { position: 'absolute' },
  glow: { top: -39, right: -28, width: 245, height: 220 },
  glowPicture: { position: 'absolute', top: -20, left: -20 },
  title: { ...authFonts.semibold, fontSize: 18, lineHeight: 24, color: authColors.accent },
  text: { maxWidth: 220, color: authColors.surface },
});
