import { useEffect } from 'react';
import { mobileSessionStore } from '@/backend/app/session';
import type { AccountRepository } from '@/core/contracts/account';
import { useLoad } from '@/ui/hooks/useLoad';

/** The customer's profile. The phone keeps the name, to show it at the next start before the profile is loaded. */
export function useProfile(repository: Pick<AccountRepository, 'getProfile'>, enabled = true) {
  const profile = useLoad(['profile'], () => repository.getProfile(), { enabled });
  const { id, displayName } = profile.data ?? {};
  useEffect(() => {
    if (id && displayName) void mobileSessionStore.getState().rename(id, displayName);
  }, [id, displayName]);
  return profile;
}
