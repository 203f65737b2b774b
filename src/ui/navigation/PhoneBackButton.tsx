import { useEffect } from 'react';
import { onBackButton } from '@/platform/backButton';
import { goBack, unopenedParent } from '@/ui/navigation/openPage';

/** Lets the phone's back button lead to the same page as the one in the header. */
export function PhoneBackButton() {
  useEffect(
    () =>
      onBackButton(() => {
        if (!unopenedParent()) return false;
        goBack();
        return true;
      }),
    [],
  );
  return null;
}
