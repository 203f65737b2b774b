/** A phone has the code of all pages. A browser loads a page's code when the page is opened. */
export const isLoadingCode = (): boolean => false;
