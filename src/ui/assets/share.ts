import { authAssets } from './auth';
import { type Picture, pictures } from './picture';

/** Pictures of the share sheet and of the invitation below a shared screenshot. */
export const shareAssets = pictures({
  imgCoin13S: authAssets.coin,
  imgMarkSS: require('@assets/marks/velmora/mark.webp'),
  imgGoldFlow3S: authAssets.gold,
  imgSparkle112S: authAssets.sparkle1,
  imgSparkle212S: authAssets.sparkle2,
  imgSparkle312S: authAssets.sparkle3,
  imgSparkle412S: authAssets.sparkle4,
  imgSparkle512S: authAssets.sparkle5,
  imgSparkle612S: authAssets.sparkle6,
  imgLucideDownload: require('@assets/icons/download-28.webp'),
  imgLucideScanSearch: require('@assets/icons/scan-search-28.webp'),
  imgLucideMessageSquareWarning: require('@assets/icons/message-square-warning-28.webp'),
  imgLucideBotMessageSquare: require('@assets/icons/bot-message-square-28.webp'),
  imgLucideEllipsis: require('@assets/icons/ellipsis-28.webp'),
  imgGroup: require('@assets/marks/channels/snapchat.webp'),
});

/** The apps to share with, in the order of the sheet. */
export const shareChannels: readonly { label: string; image: Picture }[] = [
  { label: 'WhatsApp', image: require('@assets/marks/channels/whatsapp.webp') },
  { label: 'Facebook', image: require('@assets/marks/channels/facebook.webp') },
  { label: 'Instagram', image: require('@assets/marks/channels/instagram.webp') },
  { label: 'Messenger', image: require('@assets/marks/channels/messenger.webp') },
  { label: 'Telegram', image: require('@assets/marks/channels/telegram.webp') },
  { label: 'X', image: require('@assets/marks/channels/x.webp') },
  { label: 'Discord', image: require('@assets/marks/channels/discord.webp') },
  { label: 'Reddit', image: require('@assets/marks/channels/reddit.webp') },
  { label: 'Pinterest', image: require('@assets/marks/channels/pinterest.webp') },
  { label: 'TikTok', image: require('@assets/marks/channels/tiktok.webp') },
  { label: 'LINE', image: require('@assets/marks/channels/line.webp') },
  { label: 'KakaoTalk', image: require('@assets/marks/channels/kakaotalk.webp') },
  { label: 'Snapchat', image: shareAssets.imgGroup },
  { label: 'Signal', image: require('@assets/marks/channels/signal.webp') },
  { label: 'Viber', image: require('@assets/marks/channels/viber.webp') },
  { label: 'LinkedIn', image: require('@assets/marks/channels/linkedin.webp') },
  { label: 'Threads', image: require('@assets/marks/channels/threads.webp') },
  { label: 'Tumblr', image: require('@assets/marks/channels/tumblr.webp') },
  { label: 'Bluesky', image: require('@assets/marks/channels/bluesky.webp') },
  { label: 'Mastodon', image: require('@assets/marks/channels/mastodon.webp') },
];
