// Simulates failures of the network and the server, for tests.
import type { ServerResponse } from 'node:http';
import { setTimeout as wait } from 'node:timers/promises';

import { matcher } from './router';
import { type Answer, json, refuse } from './wire';

export interface Fault {
  /** The requests to match, written like a route: "POST /client/orders/:id" or "* /client/*". */
  request: string;
  /** How many requests are affected. The default is one. */
  times?: number;
  /** Answers with this status and body. The command doesn't run. */
  status?: number;
  body?: unknown;
  /** The request arrives twice, as after a retry on the network. */
  twice?: boolean;
  /** The command runs only after this many milliseconds. Until then, its key is refused with 409. */
  busy?: number;
  /** The command runs at once, but its answer is sent this many milliseconds later. */
  delay?: number;
  /** The command runs at once, but its answer is held until it is released. */
  hold?: boolean;
  /** The command runs, but the connection ends in the middle of the answer. Without any answer, browsers would send it again. */
  cut?: boolean;
}

type Planned = Fault & { left: number; matches: ReturnType<typeof matcher> };

let planned: Planned[] = [];
let held = new Set<() => void>();

export function planFault(fault: Partial<Fault>): void {
  if (!fault.request?.includes(' /')) refuse(400, 400, 'request must be written like "POST /client/orders"');
  planned.push({ ...fault, request: fault.request, left: fault.times ?? 1, matches: matcher(fault.request) });
}

export function takeFault(method: string, path: string): Fault | null {
  const fault = planned.find(({ left, matches }) => left > 0 && matches(method, path));
  if (fault) fault.left -= 1;
  return fault ?? null;
}

export function release(): number {
  const waiting = held;
  held = new Set();
  for (const go of waiting) go();
  return waiting.size;
}

export function clearFaults(): void {
  planned = [];
  release();
}

export async function runWith(fault: Fault | null, run: () => Promise<Answer>): Promise<Answer> {
  if (fault?.status || fault?.body !== undefined) {
    const status = fault.status ?? 200;
    return json(fault.body ?? { code: status, msg: 'Asked for by a test', data: null }, status);
  }
  if (fault?.twice) await run().catch(() => null);
  return run();
}

export async function sendWith(fault: Fault | null, { status, headers, body }: Answer, outgoing: ServerResponse): Promise<void> {
  if (fault?.delay) await wait(fault.delay);
  if (fault?.hold) await new Promise<void>((go) => held.add(go));

  const bytes = Buffer.from(body);
  outgoing.writeHead(status, { ...headers, 'Content-Length': bytes.length });
  if (fault?.cut) outgoing.write(bytes.subarray(0, bytes.length / 2), () => outgoing.destroy());
  else outgoing.end(bytes);
}
