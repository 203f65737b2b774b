import type { Page } from 'playwright-core';
import createCode from 'qrcode-generator';

/** Holds a QR code with this text in front of the camera. Call it before the page opens the camera. */
export async function showToCamera(page: Page, text: string): Promise<void> {
  const code = createCode(0, 'M');
  code.addData(text);
  code.make();
  await page.evaluate(replaceCamera, code.createDataURL(8, 32));
}

/** Runs in the page. */
function replaceCamera(address: string): void {
  navigator.mediaDevices.getUserMedia = async () => {
    const picture = new Image();
    picture.src = address;
    await picture.decode();
    const canvas = Object.assign(document.createElement('canvas'), { width: 640, height: 480 });
    const pen = canvas.getContext('2d')!;
    // a stream has new frames only while something is drawn
    setInterval(() => {
      pen.fillStyle = 'white';
      pen.fillRect(0, 0, 640, 480);
      pen.drawImage(picture, 80, 0, 480, 480);
    }, 100);
    return canvas.captureStream();
  };
}
