import { BackHandler } from 'react-native';

/** One for each who takes the button. */
const layers: number[] = [];

/**
 * Until the returned function is called, Android's back button does only what `goBack` does. React
 * Native asks the last to subscribe first, but a screen may still open beneath a notice: here the
 * highest layer comes first. The screens are on layer 0.
 */
export function takeBack(goBack: () => void, layer = 0): () => void {
  layers.push(layer);
  const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
    const isCovered = layers.some((other) => other > layer);
    if (!isCovered) goBack();
    return !isCovered;
  });
  return () => {
    subscription.remove();
    layers.splice(layers.indexOf(layer), 1);
  };
}
