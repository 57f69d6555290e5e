// A phone has the whole app in one bundle.
export { SignedInApp } from './SignedInApp';

/** Has the code of `SignedInApp` at hand by the time that it is wanted. */
export async function prepareSignedInApp(): Promise<void> {}
