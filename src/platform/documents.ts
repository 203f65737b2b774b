export type PickedDocument = { uri: string; name: string; mime?: string };

/** Lets the customer choose files of these MIME types. Returns copies in the app's cache, or none if they chose none. */
export async function pickDocuments(types: string[]): Promise<PickedDocument[]> {
  const { getDocumentAsync } = await import('expo-document-picker');
  const picked = await getDocumentAsync({ type: types, multiple: true, copyToCacheDirectory: true, base64: false });
  return (picked.assets ?? []).map(({ uri, name, mimeType }) => ({ uri, name, mime: mimeType }));
}
