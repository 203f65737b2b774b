/** Calls the listener when the phone has its connection back. */
export async function onReconnected(listener: () => void): Promise<void> {
  const { addNetworkStateListener, getNetworkStateAsync } = await import('expo-network');
  let wasOnline = (await getNetworkStateAsync()).isInternetReachable;
  addNetworkStateListener(({ isInternetReachable: isOnline }) => {
    // the phone also reports changes of the signal
    if (isOnline && !wasOnline) listener();
    wasOnline = isOnline;
  });
}
