/*
 * Loads the payment policy and shows it as a list of paragraphs, with a notice in its place until
 * there is something to read. An agreement that isn't published is treated as a failed load, so
 * the customer gets the same message and the same way to retry.
 */
import { FlatList, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { mobileRepositories } from '@/backend/app/repositories';
import type { ContentRepository } from '@/core/contracts/content';
import { PolicyParagraph } from '@/features/agreements/PolicyParagraph';
import { CHECKOUT_POLICY_CODES, isPublished, policyParagraphs } from '@/features/agreements/published';
import { CommerceHeader } from '@/ui/commerce/CommerceHeader';
import { Notice } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { useLoad } from '@/ui/hooks/useLoad';

type Props = { repository?: Pick<ContentRepository, 'getAgreement'> };

/** The payment policy. It exists only in English. */
export function PaymentGuaranteeScreen({ repository = mobileRepositories.content }: Props) {
  const { left, right, bottom } = useSafeAreaInsets();
  const policy = useLoad(['payment-guarantee'], () => loadPolicy(repository), { clearOnReload: true, isPublic: true });
  // Loaded data comes first, so the notice appears only while there is no policy to show. Its
  // retry is offered after a failure, not during loading. The paragraphs have no ids of their own,
  // so their position serves as the key.
  return (
    <View style={[ui.page, { paddingLeft: left, paddingRight: right, paddingBottom: bottom }]}>
      <CommerceHeader title="Payment Guarantee" titleStyle={styles.title} />
      {policy.data ? (
        <FlatList
          data={policyParagraphs(policy.data.body)}
          keyExtractor={(_, index) => String(index)}
          renderItem={({ item }) => <PolicyParagraph paragraph={item} />}
          initialNumToRender={16}
          contentContainerStyle={styles.document}
        />
      ) : (
        <Notice
          message={policy.failed ? 'Could not load Payment Guarantee. Try again.' : 'Loading Payment Guarantee…'}
          onRetry={policy.failed ? policy.retry : undefined}
        />
      )}
    </View>
  );
}

async function loadPolicy(repository: Pick<ContentRepository, 'getAgreement'>) {
  const code = CHECKOUT_POLICY_CODES.payment;
  // The locale is fixed and doesn't follow the customer's language.
  const agreement = await repository.getAgreement({ code, locale: 'en-US' });
  // Throwing turns an unpublished agreement into a failed load. The error's text isn't shown,
  // because the screen writes its own message.
  if (!isPublished(agreement, code)) throw new Error('POLICY_NOT_PUBLISHED');
  return agreement;
}

const styles = StyleSheet.create({
  title: { fontSize: 20, lineHeight: 28 },
  document: { paddingVertical: 16 },
});
