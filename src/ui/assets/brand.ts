/*
 * Bundles the mascot and the logo, typed here because `require` returns `any`.
 */
import type { Picture } from './picture';

export const VELMORA_MASCOT_SOURCE: Picture = require('@assets/brand/mascot.webp');
export const VELMORA_LOGO_SOURCE: Picture = require('@assets/brand/logo.webp');
