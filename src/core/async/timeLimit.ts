/** Throws TIME_LIMIT after `ms` milliseconds. The request itself is not cancelled; its answer is ignored. */
export async function withTimeLimit<T>(answer: Promise<T>, ms: number): Promise<T> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const limit = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Error('TIME_LIMIT')), ms);
  });
  try {
    return await Promise.race([answer, limit]);
  } finally {
    clearTimeout(timer);
  }
}
