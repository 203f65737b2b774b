/** Only for the browser versions of other modules: puts a file into the browser's downloads. */
export function saveToDownloads(uri: string, name: string): void {
  const link = document.createElement('a');
  link.href = uri;
  link.download = name;
  link.click();
}
