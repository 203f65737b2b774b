/** A phone needs no change: only in browsers does React stop so often that the start takes longer. */
export const drawInLongSteps = (_long: boolean): void => {};
