/** The sentence to show for a failure of the assistant. Its errors have one. */
export const aiErrorMessage = (error: unknown): string =>
  error instanceof Error && error.message ? error.message : 'Something went wrong. Please try again.';
