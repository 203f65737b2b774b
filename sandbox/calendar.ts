// The date of the sandbox. Days can pass, and records can be created in the past.
import { keep, onForget, scenario } from './state';

const DAY_MS = 86_400_000;

let agoMs = 0;

const calendar = keep(() => ({
  /** How many days a test has let pass. */
  passedMs: 0,
  plans: [] as { customerId: string; date: string; run: () => void }[],
}));

onForget((customerId) => {
  calendar.plans = calendar.plans.filter((plan) => plan.customerId !== customerId);
});

export const now = () => new Date(Date.now() + calendar.passedMs - agoMs).toISOString();
export const inDays = (days: number, from = now()) => new Date(Date.parse(from) + days * DAY_MS).toISOString();

/**
 * Everything that `run` creates gets a date this many days ago.
 * It keeps its state until the customer or a scenario changes it.
 */
export function daysAgo<T>(days: number, run: () => T): T {
  const before = agoMs;
  agoMs = days * DAY_MS;
  try {
    return run();
  } finally {
    agoMs = before;
  }
}

/** Runs on this date, or with the next request after it. The customer may have changed everything by then. */
export const onDate = (customerId: string, date: string, run: () => void) => void calendar.plans.push({ customerId, date, run });

/** Runs what was planned for the time until now, oldest first. */
export function keepPlans(): void {
  for (;;) {
    const time = now();
    const due = calendar.plans.filter(({ date }) => date <= time).sort((a, b) => a.date.localeCompare(b.date));
    if (due.length === 0) return;
    calendar.plans = calendar.plans.filter(({ date }) => date > time);
    const before = agoMs;
    for (const { date, run } of due) {
      agoMs = before + Date.parse(time) - Date.parse(date);
      run();
    }
    agoMs = before;
  }
}

/** The date for the app, which compares deadlines with it. Undefined if it is the usual one. */
export const changedDate = () => (calendar.passedMs > 0 ? new Date(Date.now() + calendar.passedMs).toUTCString() : undefined);

/** Lets days pass for everybody: `{"days": 30}` */
scenario('days-pass', ({ days }) => {
  calendar.passedMs += Number(days) * DAY_MS;
  keepPlans();
});

/** Counted from the start and not from midnight, so that no day begins in the middle of a test. */
export const daysPassed = () => Math.floor((process.uptime() * 1000 + calendar.passedMs) / DAY_MS);

export const isToday = () => agoMs === 0;
