/*
 * Replaces the phone's photo library in a browser, with drawn pictures to choose from and
 * downloads for saving.
 */
import { saveToDownloads } from '@/platform/browserDownload';
import type { LibraryPhoto } from './photoLibrary';

export async function mayReadPhotos(): Promise<boolean> {
  return true;
}

/** A page can't see the photos on a computer, so this draws some. */
export async function newestPhotos(count: number): Promise<LibraryPhoto[]> {
  // The names count down from IMG_1000, so the first looks like the newest.
  return Array.from({ length: Math.min(count, 24) }, (_, index) => {
    const name = `IMG_${1000 - index}.jpg`;
    return { id: name, uri: drawn(index), name };
  });
}

export async function savePhoto(uri: string): Promise<boolean> {
  saveToDownloads(uri, 'Velmora.png');
  return true;
}

function drawn(index: number): string {
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = 480;
  const pen = canvas.getContext('2d')!;
  // Hues wrap after 360 degrees: index 8 gives 376, the same as 16.
  pen.fillStyle = `hsl(${index * 47} 45% 70%)`;
  pen.fillRect(0, 0, 480, 480);
  pen.fillStyle = `hsl(${index * 47} 45% 35%)`;
  pen.fillRect(120, 160 + (index % 3) * 20, 240, 200);
  return canvas.toDataURL('image/jpeg', 0.8);
}
