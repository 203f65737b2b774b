/*
 * Turns the tone of a state into brand colours. toneColor reads the first colour of a pair and
 * toneSurface the second, so the order inside TONES matters.
 */
import type { StateTone } from '@/features/states/statePages';
import { velmoraColors } from '@/ui/brand/tokens';

const { success, successSoft, warning, warningSoft, danger, dangerSoft, info, infoSoft, ink, surface } = velmoraColors;

const TONES = {
  success: [success, successSoft],
  warning: [warning, warningSoft],
  danger: [danger, dangerSoft],
  info: [info, infoSoft],
  neutral: [ink, surface],
} as const;

export const toneColor = (tone: StateTone): string => TONES[tone][0];
export const toneSurface = (tone: StateTone): string => TONES[tone][1];
