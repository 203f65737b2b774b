/** The bundler removes the element of a file when the file is loaded. */
export const isLoadingCode = (): boolean => document.head.querySelector('script[src]') !== null;
