// What draws text, in one import.
export { AnimatedText, Text } from './Text';
export { TextInput } from './TextInput';
