import type { QcMessage, QcReview, QcRound } from '@/core/contracts/warehouse';
import { readDate } from '@/core/rules/dates';

export type RoundWithMessages = { round: QcRound; title: string; messages: QcMessage[] };

/** The rounds with their messages, the newest first. */
export const roundsOf = ({ items, workflow: { rounds, messages } }: QcReview): RoundWithMessages[] =>
  rounds
    .map((round) => ({
      round,
      title: lineTitle(items, round.item.parcelItemId),
      messages: messages.filter(({ roundId }) => roundId === round.id),
    }))
    .reverse();

export const lineTitle = (items: QcReview['items'], parcelItemId: string): string =>
  items.find(({ id }) => id === parcelItemId)?.title || parcelItemId;

export const acceptsChoice = ({ state, deadline }: QcRound, now: number): boolean =>
  state === 'WAITING' && readDate(deadline) > now;

/** The customer has not chosen in time, so the staff go on without them. */
export const isMissed = ({ state }: QcRound): boolean => state === 'AFTER_SALES_FOLLOWUP' || state === 'MANUAL_FOLLOWUP';

export const acceptsMessages = ({ state }: QcRound): boolean => state !== 'WITHDRAWN' && state !== 'SUPERSEDED';
