import type { HostInstance } from 'react-native';

// A page can't take pictures of itself, so this draws its elements again.
export const capturePage = (_view: HostInstance | null): Promise<string> => draw(document.body);

// on a page, a view is an HTML element
export const captureShareImage = (view: HostInstance | null): Promise<string> => draw(view as unknown as HTMLElement);

export async function disposeCapture(uri: string | null | undefined): Promise<void> {
  if (uri) URL.revokeObjectURL(uri);
}

/** Browsers don't tell pages about screenshots. Some computers have a key for them. */
export async function observeScreenshots(listener: () => void): Promise<() => void> {
  const listen = ({ key }: KeyboardEvent) => key === 'PrintScreen' && listener();
  window.addEventListener('keyup', listen);
  return () => window.removeEventListener('keyup', listen);
}

async function draw(element: HTMLElement): Promise<string> {
  const { default: html2canvas } = await import('html2canvas-pro');
  // a view that is shown smaller is drawn in its own size, as on a phone
  const onclone = (_page: Document, copy: HTMLElement) => copy.style.setProperty('transform', 'none');
  const canvas = await html2canvas(element, { useCORS: true, logging: false, onclone });
  const picture = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/png'));
  if (!picture) throw new Error('The page could not be drawn');
  return URL.createObjectURL(picture);
}
