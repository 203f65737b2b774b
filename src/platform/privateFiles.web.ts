/** A browser has no such files. */
export async function forgetPrivateFiles(): Promise<void> {}
