// The pictures of the security check: a landscape with a gap, and the piece that fits into it.
import { randomInt } from 'node:crypto';
import { crc32, deflateSync } from 'node:zlib';

// Read only once, because Jest looks up a global variable each time, and this draws a hundred thousand pixels.
const { abs, floor, max, min, sin, sqrt } = Math;

type Colour = [red: number, green: number, blue: number];
type Paint = (colour: Colour, share: number) => void;

const WIDTH = 480;
const HEIGHT = 240;
const PIECE = 88;

const SKY: Colour = [255, 236, 179];
const SUN: Colour = [253, 196, 23];
const HILLS: Colour[] = [
  [244, 164, 96],
  [120, 160, 131],
  [52, 98, 92],
];
const SHADE: Colour = [28, 28, 28];
const RIM: Colour = [255, 255, 255];

export function drawPuzzle() {
  const positionX = randomInt(PIECE + 20, WIDTH - PIECE);
  const pieceY = randomInt(10, HEIGHT - PIECE - 10);
  const scene = landscape();

  const background = png(WIDTH, HEIGHT, (x, y, paint) => {
    const outside = distanceToPiece(x - positionX, y - pieceY);
    scene(x, y, paint);
    paint(SHADE, 0.5 * within(outside));
    paint(RIM, 0.7 * within(abs(outside) - 1));
    return 1;
  });
  const piece = png(PIECE, PIECE, (x, y, paint) => {
    const outside = distanceToPiece(x, y);
    scene(x + positionX, y + pieceY, paint);
    paint(RIM, 0.9 * within(abs(outside + 1) - 1));
    return within(outside);
  });
  const puzzle = { backgroundImage: dataUrl(background), pieceImage: dataUrl(piece), width: WIDTH, height: HEIGHT };
  return { positionX, puzzle: { ...puzzle, pieceWidth: PIECE, pieceHeight: PIECE, pieceY } };
}

function landscape() {
  const shift = randomInt(1000);
  const [sunX, sunY] = [randomInt(80, WIDTH - 80), randomInt(40, 90)];
  const hillTop = (x: number, hill: number) => 95 + 50 * hill + 22 * sin(x / (60 - 12 * hill) + shift * (hill + 1));
  return (x: number, y: number, paint: Paint) => {
    paint(SKY, 1);
    paint(SUN, within(hypot(x - sunX, y - sunY) - 30));
    HILLS.forEach((colour, hill) => paint(colour, within(hillTop(x, hill) - y)));
  };
}

/** The distance to the edge of the piece, a square with a knob on two sides. Negative inside. */
function distanceToPiece(x: number, y: number): number {
  const square = max(abs(x - 36), abs(y - 52)) - 33;
  const knobs = min(hypot(x - 36, y - 17), hypot(x - 71, y - 52)) - 14;
  return min(square, knobs);
}

/** 1 inside, 0 outside, and a value between them on the edge, to make it smooth. */
const within = (outside: number) => min(1, max(0, 0.5 - outside));

const hypot = (x: number, y: number) => sqrt(x * x + y * y);

const dataUrl = (picture: Buffer) => `data:image/png;base64,${picture.toString('base64')}`;

/** `draw` paints the colours of a pixel and returns its opacity. */
function png(width: number, height: number, draw: (x: number, y: number, paint: Paint) => number): Buffer {
  const size = width * 4;
  const pixels = Buffer.alloc(size * height);
  let at = 0;
  const paint: Paint = (colour, share) => {
    if (share === 0) return;
    for (let channel = 0; channel < 3; channel++) {
      const under = pixels[at + channel]!;
      pixels[at + channel] = under + (colour[channel]! - under) * share;
    }
  };
  for (; at < pixels.length; at += 4) pixels[at + 3] = 255 * draw((at % size) / 4, floor(at / size), paint);

  // Stores each row as the difference to the row above (PNG's filter 2), which makes the file much smaller.
  const lines = Buffer.alloc((size + 1) * height, 2);
  for (let from = 0; from < pixels.length; from++) {
    lines[from + floor(from / size) + 1] = pixels[from]! - (pixels[from - size] ?? 0);
  }

  const header = Buffer.alloc(13);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  header.set([8, 6], 8); // 8 bits per channel: red, green, blue and opacity
  const chunks = [chunk('IHDR', header), chunk('IDAT', deflateSync(lines)), chunk('IEND', Buffer.alloc(0))];
  return Buffer.concat([Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'), ...chunks]);
}

function chunk(type: string, data: Buffer): Buffer {
  const content = Buffer.concat([Buffer.from(type), data]);
  const [length, checksum] = [Buffer.alloc(4), Buffer.alloc(4)];
  length.writeUInt32BE(data.length);
  checksum.writeUInt32BE(crc32(content));
  return Buffer.concat([length, content, checksum]);
}
