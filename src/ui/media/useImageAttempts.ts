import { useState } from 'react';

/** For a picture that can fail to load. Use `attempt` in its `key`, so that `retry` loads it again. */
export function useImageAttempts() {
  const [attempt, setAttempt] = useState(0);
  const [failed, setFailed] = useState(false);
  const retry = () => {
    setAttempt(attempt + 1);
    setFailed(false);
  };
  return { attempt, failed, setFailed, retry };
}
