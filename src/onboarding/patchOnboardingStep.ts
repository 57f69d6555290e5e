export { patchOnboardingStep } from './server/calls';
