import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';
import { FlowPage } from '@/ui/commerce/FlowPage';
import { commerceColors } from '@/ui/commerce/tokens';

type Props = {
  page: string;
  status: string;
  title: string;
  description: string;
  action?: string;
  onAction?: () => void;
  /** Adds a second button that goes back. The arrow in the header does the same then. */
  onBack?: () => void;
  busy?: boolean;
  /** Shown below the description. */
  children?: ReactNode;
};

/** Replaces the page while a step of a purchase is loading, has failed or needs attention. */
export function FlowFeedback({ action = 'Back', onAction, onBack, busy = false, children, ...texts }: Props) {
  return (
    <FlowPage
      {...texts}
      onBack={onBack ?? onAction}
      second={onBack && { label: 'Back', onPress: onBack }}
      // a busy page with no other button must not lock the customer in
      main={{ label: action, onPress: onAction, disabled: busy && action !== 'Back' }}
    >
      {busy && <ActivityIndicator color={commerceColors.ink} style={styles.spinner} />}
      {children}
    </FlowPage>
  );
}

const styles = StyleSheet.create({ spinner: { alignSelf: 'flex-start' } });
