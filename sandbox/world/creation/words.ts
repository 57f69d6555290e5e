export const anyOf = (words: string) => new RegExp(`\\b(${words.replaceAll(' ', '|')})s?\\b`, 'gi');

/** Of the choices, the one that the text names last: people correct themselves as they talk. */
export function lastNamed<Choice>(text: string, choices: [RegExp, Choice][]): Choice | undefined {
  return choices
    .flatMap(([words, choice]) => [...text.matchAll(words)].map(({ index }) => ({ index, choice })))
    .sort((a, b) => a.index - b.index)
    .at(-1)?.choice;
}

const says = (text: string, words: string) => text.search(anyOf(words)) >= 0;

export const statedAge = (text: string) =>
  [
    ...text.matchAll(
      /\b(\d{1,3})[ -]?(?:years?[ -]old|y\/?o)\b|\b(?:aged?|is) (\d{2})\b(?! ?(?:['’%]|stone|minutes|hours))/gi,
    ),
  ]
    .map(([, before, after]) => Number(before ?? after))
    .at(-1);

/** Why the filters refuse a description, if they do. */
export function objectionTo(text: string): 'minor' | 'explicit' | undefined {
  const isYoung = says(text, 'underage teen teenage teenager schoolgirl schoolboy preteen');
  if (isYoung || (statedAge(text) ?? 18) < 18) {
    return 'minor';
  }
  return says(text, 'nude naked topless explicit nsfw porn sex') ? 'explicit' : undefined;
}
