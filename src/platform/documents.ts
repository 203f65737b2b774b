type PickedDocument = { uri: string; name: string; mime?: string };

// Android has its own name for these files, and would offer none of them.
const CSV = { usual: 'text/csv', android: 'text/comma-separated-values' };

/** Lets the customer choose files of these MIME types. Returns copies in the app's cache, or none if they chose none. */
export async function pickDocuments(types: string[]): Promise<PickedDocument[]> {
  const { getDocumentAsync } = await import('expo-document-picker');
  const type = types.includes(CSV.usual) ? [...types, CSV.android] : types;
  const picked = await getDocumentAsync({ type, multiple: true, copyToCacheDirectory: true, base64: false });
  return (picked.assets ?? []).map(({ uri, name, mimeType }) => ({ uri, name, mime: mimeType }));
}
