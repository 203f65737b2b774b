// Scenarios that fill a screen in one call. Each returns the ids of what it created.
import { scenario } from '../state';

type Scene = (customerId: string, input: Record<string, unknown>) => Record<string, string>;

export const scene = (name: string, fill: Scene) =>
  scenario(name, ({ customerId = '1', ...input }) => fill(String(customerId), input));
