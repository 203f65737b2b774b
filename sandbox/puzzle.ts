// The security check's pictures: a landscape with a gap, and the piece that fits into it.
import { randomInt } from 'node:crypto';
import { crc32, deflateSync } from 'node:zlib';

type Colour = [red: number, green: number, blue: number];

const WIDTH = 480;
const HEIGHT = 240;
const PIECE = 88;

const SKY: Colour = [255, 236, 179];
const SUN: Colour = [253, 196, 23];
const HILLS: Colour[] = [[244, 164, 96], [120, 160, 131], [52, 98, 92]];
const SHADE: Colour = [28, 28, 28];
const RIM: Colour = [255, 255, 255];

export function drawPuzzle() {
  const positionX = randomInt(PIECE + 20, WIDTH - PIECE);
  const pieceY = randomInt(10, HEIGHT - PIECE - 10);
  const scene = landscape();

  const background = png(WIDTH, HEIGHT, (x, y) => {
    const outside = distanceToPiece(x - positionX, y - pieceY);
    return [...mix(mix(scene(x, y), SHADE, 0.5 * within(outside)), RIM, 0.7 * within(Math.abs(outside) - 1)), 255];
  });
  const piece = png(PIECE, PIECE, (x, y) => {
    const outside = distanceToPiece(x, y);
    return [...mix(scene(x + positionX, y + pieceY), RIM, 0.9 * within(Math.abs(outside + 1) - 1)), 255 * within(outside)];
  });
  const puzzle = { backgroundImage: dataUrl(background), pieceImage: dataUrl(piece), width: WIDTH, height: HEIGHT };
  return { positionX, puzzle: { ...puzzle, pieceWidth: PIECE, pieceHeight: PIECE, pieceY } };
}

function landscape() {
  const shift = randomInt(1000);
  const [sunX, sunY] = [randomInt(80, WIDTH - 80), randomInt(40, 90)];
  const hillTop = (x: number, hill: number) => 95 + 50 * hill + 22 * Math.sin(x / (60 - 12 * hill) + shift * (hill + 1));
  return (x: number, y: number) => {
    const sky = mix(SKY, SUN, within(Math.hypot(x - sunX, y - sunY) - 30));
    return HILLS.reduce((behind, colour, hill) => mix(behind, colour, within(hillTop(x, hill) - y)), sky);
  };
}

/** A square with a knob on two sides; below 0 is inside. */
function distanceToPiece(x: number, y: number): number {
  const square = Math.max(Math.abs(x - 36), Math.abs(y - 52)) - 33;
  const knobs = Math.min(Math.hypot(x - 36, y - 17), Math.hypot(x - 71, y - 52)) - 14;
  return Math.min(square, knobs);
}

/** 1 inside, 0 outside, and something between on the edge, which would look jagged otherwise. */
const within = (outside: number) => Math.min(1, Math.max(0, 0.5 - outside));

const mix = (under: Colour, over: Colour, share: number) =>
  under.map((value, index) => value + (over[index]! - value) * share) as Colour;

const dataUrl = (picture: Buffer) => `data:image/png;base64,${picture.toString('base64')}`;

function png(width: number, height: number, pixel: (x: number, y: number) => number[]): Buffer {
  const size = width * 4;
  const pixels = Buffer.alloc(size * height);
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) pixels.set(pixel(x, y), y * size + x * 4);
  }
  // Each row as its difference to the one above (the format's filter 2), which packs far better.
  const lines = Buffer.alloc((size + 1) * height, 2);
  for (let at = 0; at < pixels.length; at++) {
    lines[at + Math.floor(at / size) + 1] = pixels[at]! - (pixels[at - size] ?? 0);
  }

  const header = Buffer.alloc(13);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  header.set([8, 6], 8); // 8 bits a channel; red, green, blue and opacity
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
