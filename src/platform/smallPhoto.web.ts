/*
 * Turns a photo into a JPEG within the size limit, in the browser. The photo is scaled down,
 * checked for transparency, laid on white and then encoded at falling quality until it fits.
 */
import { isTooLarge } from '@/platform/sizeLimit';

const MAX_SIDE = 4000;

export async function smallPhoto(uri: string): Promise<{ base64: string; isTransparent: boolean }> {
  const photo = await createImageBitmap(await (await fetch(uri)).blob());
  // 8000 × 6000 gives 0.5, so 4000 × 3000; smaller photos keep their size.
  const scale = Math.min(1, MAX_SIDE / Math.max(photo.width, photo.height));
  const canvas = document.createElement('canvas');
  canvas.width = Math.round(photo.width * scale);
  canvas.height = Math.round(photo.height * scale);
  const pen = canvas.getContext('2d')!;
  pen.drawImage(photo, 0, 0, canvas.width, canvas.height);
  const { data } = pen.getImageData(0, 0, canvas.width, canvas.height);
  // Every fourth byte is alpha. This must be read before the white fill, which makes all pixels
  // opaque.
  const isTransparent = data.some((value, index) => index % 4 === 3 && value < 255);
  pen.globalCompositeOperation = 'destination-over';
  pen.fillStyle = 'white';
  pen.fillRect(0, 0, canvas.width, canvas.height);
  for (const quality of [0.85, 0.7, 0.5, 0.25]) {
    const base64 = canvas.toDataURL('image/jpeg', quality).replace(/^.*,/, '');
    if (!isTooLarge(base64)) return { base64, isTransparent };
  }
  throw new Error('The photo is too large');
}
