/*
 * Defines which services the sign-in grid offers, in what order, and how large each icon is drawn.
 * The longer list is built from pairs of id and name. A service that is also in the short list
 * reuses that entry, so TikTok keeps its 26 by 30 icon, while WhatsApp gets the default 30 by 30.
 * This happens while the module loads, so the short list must be declared first.
 */
import type { Picture } from '@/ui/assets/picture';
import { providerAssets } from '@/ui/assets/providers';

/**
 * `id` is what the grid passes to `onPress`, and `name` completes the label "Continue with …". The
 * sizes are those of the icon, not of the round tile around it, and differ so that narrow logos
 * keep their proportions.
 */
type AuthProvider = { id: string; name: string; source: Picture; width: number; height: number };

/** The first eight services, in display order. */
export const authProviders: readonly AuthProvider[] = [
  { id: 'google', name: 'Google', source: providerAssets.google, width: 27.5001, height: 28.0611 },
  { id: 'apple', name: 'Apple', source: providerAssets.apple, width: 24.3749, height: 30.0002 },
  { id: 'facebook', name: 'Facebook', source: providerAssets.facebook, width: 30, height: 30 },
  { id: 'instagram', name: 'Instagram', source: providerAssets.instagram, width: 30, height: 30 },
  { id: 'amazon', name: 'Amazon', source: providerAssets.amazon, width: 30, height: 30 },
  { id: 'tiktok', name: 'TikTok', source: providerAssets.tiktok, width: 26, height: 30 },
  { id: 'microsoft', name: 'Microsoft', source: providerAssets.microsoft, width: 30, height: 30 },
  { id: 'telegram', name: 'Telegram', source: providerAssets.telegram, width: 30, height: 30 },
];

/** All services, for "More sign-in options". */
export const expandedAuthProviders: readonly AuthProvider[] = (
  [
    ['google', 'Google'],
    ['apple', 'Apple'],
    ['facebook', 'Facebook'],
    ['instagram', 'Instagram'],
    ['tiktok', 'TikTok'],
    ['whatsapp', 'WhatsApp'],
    ['telegram', 'Telegram'],
    ['snapchat', 'Snapchat'],
    ['x', 'X'],
    ['linkedin', 'LinkedIn'],
    ['discord', 'Discord'],
    ['reddit', 'Reddit'],
    ['pinterest', 'Pinterest'],
    ['twitch', 'Twitch'],
    ['line', 'LINE'],
    ['kakaotalk', 'KakaoTalk'],
    ['naver', 'Naver'],
    ['zalo', 'Zalo'],
    ['viber', 'Viber'],
    ['microsoft', 'Microsoft'],
    ['wechat', 'WeChat'],
    ['qq', 'QQ'],
    ['weibo', 'Weibo'],
    ['alipay', 'Alipay'],
  ] as const
).map(
  ([id, name]) =>
    authProviders.find((provider) => provider.id === id) ?? { id, name, source: providerAssets[id], width: 30, height: 30 },
);
