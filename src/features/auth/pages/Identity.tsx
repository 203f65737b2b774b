import { Text, View } from 'react-native';
import type { AuthFlowState } from '@/core/state/authFlowState';
import { authStyles } from '@/features/auth/kit/styles';
import { authColors } from '@/features/auth/tokens';

/** Shows whose password or code is needed. */
export const Identity = ({ state }: { state: AuthFlowState }) => (
  <View style={authStyles.identity}>
    <Text style={[authStyles.body, { color: authColors.secondary }]}>{state.channel === 'email' ? 'Email' : 'Phone'}</Text>
    <Text style={authStyles.body}>{state.identifier || state.otp?.maskedTarget || state.flow?.maskedTarget}</Text>
  </View>
);
