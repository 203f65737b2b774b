import { createContext, use } from 'react';

/** Asks for the current screen to be captured and shared. Without a provider above it, it does nothing. */
export const ScreenshotShareContext = createContext<() => void>(() => {});

export const useScreenshotShare = (): (() => void) => use(ScreenshotShareContext);

const BLOCKED = /^\/(login|register|forgot-password|forgotPassword|reset-password|auth|onboarding|screenshot-feedback)(\/|$)/;

/** Pages that may show a password, a code or a token are never captured. */
export const canOfferScreenshotSharing = (path: string): boolean => !BLOCKED.test(path);
