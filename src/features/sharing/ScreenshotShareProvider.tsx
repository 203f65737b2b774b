import type { ReactNode } from 'react';
import { ScreenshotShareContext } from '@/ui/screenshotShare';

const sharePage = async () => (await import('@/features/sharing/sharing')).sharing.start();

/** Lets every page offer a button that shares its picture. The sheet itself is one of the late overlays. */
export const ScreenshotShareProvider = ({ children }: { children: ReactNode }) => (
  <ScreenshotShareContext value={sharePage}>{children}</ScreenshotShareContext>
);
