import type { Language } from '@/core/rules/texts';

const BACKEND_DATE = /^(\d{4}-\d\d-\d\d)(?:[T ](\d\d:\d\d(?::\d\d)?)(\.\d+)?(Z|[+-][01]\d:?[0-5]\d)?)?$/;

/**
 * Returns milliseconds since 1970, or NaN. Phones and browsers accept different date texts; this reads the backend's
 * texts the same way everywhere. A time without a zone is in the phone's zone, a date without a time starts in UTC.
 */
export function readDate(text: string): number {
  const [, day, time, fraction = '', zone = time ? '' : 'Z'] = BACKEND_DATE.exec(text) ?? [];
  const second = `${day}T${(time ?? '00:00').padEnd(8, ':00')}`;
  const inUtc = Date.parse(`${second}Z`);
  // phones turn 30 February into another date
  const isReal = !Number.isNaN(inUtc) && new Date(inUtc).toISOString().startsWith(second);
  return isReal ? Date.parse(second + fraction.slice(0, 4) + zone.replace(/(\d\d)(\d\d)/, '$1:$2')) : Number.NaN;
}

export const isDateTime = (value: unknown): value is string => typeof value === 'string' && !Number.isNaN(readDate(value));

/** The date formats. Each is named by how it writes 6 July 2026, 16:05:09 in English. */
const FORMS = {
  'Jul 6': ['MMM d', 'M月d日'],
  'Jul 6, 2026': ['MMM d, yyyy', 'yyyy年M月d日'],
  'July 6, 2026': ['MMMM d, yyyy', 'yyyy年M月d日'],
  '7/6/2026': ['M/d/yyyy', 'yyyy/M/d'],
  '07/06/2026': ['MM/dd/yyyy', 'yyyy/MM/dd'],
  '2026-07-06': ['yyyy-MM-dd', 'yyyy-MM-dd'],
  'Jul 6, 4:05 PM': ['MMM d, h:mm a', 'M月d日 HH:mm'],
  'Jul 6, 04:05 PM': ['MMM d, hh:mm a', 'M月d日 HH:mm'],
  'Jul 6, 2026, 04:05 PM': ['MMM d, yyyy, hh:mm a', 'yyyy年M月d日 HH:mm'],
  'Jul 6 2026, 16:05': ['MMM d yyyy, HH:mm', 'yyyy年M月d日 HH:mm'],
  '07/06/2026, 04:05 PM': ['MM/dd/yyyy, hh:mm a', 'yyyy/MM/dd HH:mm'],
  '16:05': ['HH:mm', 'HH:mm'],
  '4:05:09 PM': ['h:mm:ss a', 'HH:mm:ss'],
  '7/6/2026, 4:05:09 PM': ['M/d/yyyy, h:mm:ss a', 'yyyy/M/d HH:mm:ss'],
  '6 Jul 2026, 16:05:09': ['d MMM yyyy, HH:mm:ss', 'yyyy/MM/dd HH:mm:ss'],
} as const;

/**
 * Writes a date from the backend for the customer, in the phone's zone, in UTC or in the zone of China. Returns an empty
 * text when it can't be read, so that the screen can choose a replacement: `writeDate(…) || '—'`.
 */
export function writeDate(
  text: string,
  form: keyof typeof FORMS,
  language: Language,
  zone: 'phone' | 'UTC' | 'UTC+8' = 'phone',
): string {
  const moment = readDate(text);
  if (Number.isNaN(moment)) return '';
  const minutes = zone === 'phone' ? new Date(moment).getTimezoneOffset() : zone === 'UTC+8' ? -480 : 0;
  const [yyyy = '', MM, dd, HH, mm, ss] = new Date(moment - minutes * 60_000).toISOString().split(/\D/);
  const h = Number(HH) % 12 || 12;
  const month = MONTHS[Number(MM) - 1] ?? '';
  const parts = new Map<string, unknown>([
    ...Object.entries({ yyyy, MM, dd, HH, mm, ss, h, M: Number(MM), d: Number(dd) }),
    ['MMMM', month],
    ['MMM', month.slice(0, 3)],
    ['hh', String(h).padStart(2, '0')],
    ['a', Number(HH) < 12 ? 'AM' : 'PM'],
  ]);
  return FORMS[form][language === 'zh' ? 1 : 0].replace(/[a-z]+/gi, (part) => String(parts.get(part)));
}

const MONTHS = [
  'January',
  'February',
  'March',
  'April',
  'May',
  'June',
  'July',
  'August',
  'September',
  'October',
  'November',
  'December',
];
