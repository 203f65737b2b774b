import { type ErrorBoundaryProps, usePathname } from 'expo-router';
import { Try } from 'expo-router/build/views/Try';
import { type ReactNode, useEffect, useState } from 'react';

/** Something around the pages, such as the bottom bar. When it can't be drawn, the pages go on without it. */
export const Extra = ({ children }: { children: ReactNode }) => <Try catch={LeftOut}>{children}</Try>;

/** Tries again on the next page. */
function LeftOut({ retry }: ErrorBoundaryProps) {
  const path = usePathname();
  const [failedOn] = useState(path);
  useEffect(() => {
    if (path !== failedOn) void retry();
  }, [path, failedOn, retry]);
  return null;
}
