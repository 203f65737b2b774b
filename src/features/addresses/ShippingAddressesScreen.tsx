/*
 * Loads the customer's addresses and shows a spinner, a notice with a retry button, or the address
 * sheet in its "manage" mode. A change made in the sheet comes back as a complete list, which
 * replaces the loaded one, and the sheet then starts afresh with it.
 */
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { mobileRepositories } from '@/backend/app/repositories';
import type { CustomerAddress } from '@/core/contracts/account';
import { texts } from '@/core/rules/texts';
import { isActive } from '@/features/addresses/addressBook';
import { ShipmentAddressSheet } from '@/features/addresses/ShipmentAddressSheet';
import type { AddressRepository } from '@/features/addresses/addressChanges';
import { CommerceHeader } from '@/ui/commerce/CommerceHeader';
import { Notice } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { useLoad } from '@/ui/hooks/useLoad';
import { useTexts } from '@/ui/hooks/useTexts';
import { Loaded } from '@/ui/Loaded';
import { goBack } from '@/ui/navigation/openPage';

/** The customer's address book. */
export function ShippingAddressesScreen({ repository = mobileRepositories.account }: { repository?: AddressRepository }) {
  const text = useTexts(TEXTS);
  const book = useLoad(['addresses'], () => repository.listAddresses(), { clearOnReload: true });
  // The header for the spinner and the notice only. The sheet brings its own title and back
  // button, so wrapping it as well would show two headers.
  const page = (content: React.ReactElement) => (
    <View style={ui.page}>
      <CommerceHeader title={text.title} />
      {content}
    </View>
  );
  return (
    <Loaded
      of={book}
      loading={page(<ActivityIndicator accessibilityLabel={text.loading} color={commerceColors.ink} style={styles.loading} />)}
      failure={page(<Notice message={text.failed} retryLabel={text.retry} onRetry={book.retry} />)}
    >
      {(addresses) => <AddressBook addresses={addresses} repository={repository} onSaved={book.replace} />}
    </Loaded>
  );
}

/**
 * `onSaved` takes just the list. The id that the sheet also reports is dropped, because nothing is
 * selected on this screen.
 */
type BookProps = { addresses: CustomerAddress[]; repository: AddressRepository; onSaved(addresses: CustomerAddress[]): void };

function AddressBook({ addresses, repository, onSaved }: BookProps) {
  // after every confirmed change, the address book starts again with its list
  const [changes, setChanges] = useState(0);
  // A new `key` makes React discard the old sheet together with its open form and unsaved draft.
  // Addresses that `isActive` refuses are left out before the sheet sees them. `onSelect` is empty
  // because the rows of the address book offer no choice.
  return (
    <ShipmentAddressSheet
      key={changes}
      mode="manage"
      addresses={addresses.filter(isActive)}
      selectedId=""
      repository={repository}
      onSelect={() => {}}
      onSaved={(changed) => {
        // Both updates belong together: a new key without the new list would start the sheet with
        // the old addresses.
        onSaved(changed);
        setChanges(changes + 1);
      }}
      onClose={goBack}
    />
  );
}

const TEXTS = texts({
  title: ['Shipping Addresses', '收货地址'],
  loading: ['Loading addresses…', '正在加载地址…'],
  failed: ['Could not load addresses. Try again.', '无法读取地址，请重试。'],
  retry: ['Try again', '重试'],
});

const styles = StyleSheet.create({ loading: { padding: 48 } });
