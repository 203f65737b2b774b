/** Only browsers need it. */
export const drawInLongSteps = (_long: boolean): void => {};
