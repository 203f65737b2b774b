export type Held = { answer(): string[]; isAnswering(): boolean };

/** Runs in the page, before the app. The backend's answers wait until `answer` is called. */
export function holdAnswers(): void {
  const ask = globalThis.fetch;
  let held: { name: string; go(): void }[] = [];
  let answering = 0;
  globalThis.fetch = async (input, init) => {
    const { pathname, search } = new URL(input instanceof Request ? input.url : input, location.href);
    if (!/^\/(client|public)\//.test(pathname)) return ask(input, init);
    performance.mark(`asks ${pathname}`);
    await new Promise<void>((go) => held.push({ name: `${init?.method ?? 'GET'} ${pathname}${search}`, go }));
    answering += 1;
    try {
      // without the app's time limit, which also counts the time here
      const answer = await ask(input, { ...init, signal: undefined });
      const body = await answer.arrayBuffer();
      return new Response(body.byteLength > 0 ? body : null, answer);
    } finally {
      answering -= 1;
    }
  };
  const steering: Held = {
    isAnswering: () => answering > 0,
    answer: () => {
      const asked = held;
      held = [];
      for (const { go } of asked) go();
      return asked.map(({ name }) => name);
    },
  };
  Object.assign(globalThis, steering);
}
