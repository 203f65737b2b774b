import { createContext, use } from 'react';

/** Captures the current screen and opens the share sheet. Does nothing without a provider. */
export const ScreenshotShareContext = createContext<() => void>(() => {});

export const useScreenshotShare = (): (() => void) => use(ScreenshotShareContext);

const BLOCKED = /^\/(login|register|forgot-password|forgotPassword|reset-password|auth|onboarding|screenshot-feedback)([/?#]|$)/;

/** Pages that may show a password, a code or a token can't be captured. */
export const canOfferScreenshotSharing = (path: string): boolean => !BLOCKED.test(path);
