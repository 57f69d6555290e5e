export { AnimatedText, Text } from './Text';
export { TextInput } from './TextInput';
