/*
 * Leads the talk in which the player describes a character. Each answer goes into the transcript,
 * and the reply joins a remark on it with the next open question, or with a closing once there is
 * enough for a summary. The transcript is the only memory: it shows what is answered and what was
 * already said.
 */
import { describeLooks } from './appearance';
import { answersOf, callingIn, descriptionOf, natureIn } from './sketch';
import type { Draft } from './types';
import { objectionTo } from './words';

const ENOUGH_ANSWERS = 3;

const QUESTIONS: [isAnswered: (text: string) => unknown, question: string][] = [
  [(text) => describeLooks(text)[0], '{name} walks in. What do you see first: the hair, the eyes?'],
  [natureIn, 'And when {name} speaks: gentle, sarcastic, cheerful, bold?'],
  [callingIn, 'What does {name} do all day, when not thinking of you?'],
];

const NODS = [
  'Noted, and underlined twice.',
  'I have heard stranger wishes, though not today.',
  'Go on. My pen is enjoying this.',
];

const CLOSINGS = [
  'I can almost hear {name} on the stairs. Shall I show you what I have?',
  'That goes in as well. The summary is ready when you are.',
  'Any more and {name} will start correcting us. Have a look at the summary.',
];

const openQuestions = (draft: Draft) =>
  QUESTIONS.filter(([isAnswered]) => !isAnswered(descriptionOf(draft))).map(([, text]) => text);

/**
 * Either is enough: three answers of any kind, or one that settles all three questions.
 */
export const isReadyForSummary = (draft: Draft) =>
  answersOf(draft).length >= ENOUGH_ANSWERS || openQuestions(draft).length === 0;

function remarkOn(answer: string, turn: number): string {
  if (objectionTo(answer)) {
    return 'I doubt that will get past the people upstairs. Adults, and dressed, please.';
  }
  const [look] = describeLooks(answer);
  // Trade comes before temperament, then looks. A nod is the last resort and goes by turn, so turn
  // 4 gets 4 % 3 = 1, the second.
  return (
    (callingIn(answer) ?? natureIn(answer))?.remark ??
    (look ? `${look}. Yes, that would turn a head or two.` : NODS[turn % NODS.length]!)
  );
}

/** Writes the answer down, and what the interviewer says to it. */
export function interview(draft: Draft, answer: string): string {
  const turn = answersOf(draft).length;
  // Compared with the name filled in, as the transcript holds it. Once all closings are used, only
  // the remark is left.
  const isNew = (line: string) => !draft.transcript.some(({ content }) => content.includes(line));
  const firstNew = (lines: string[]) =>
    lines.map((line) => line.replaceAll('{name}', draft.name)).find(isNew);

  draft.transcript.push({ role: 'user', content: answer });
  // Must follow the push, so that this answer counts too.
  const next = isReadyForSummary(draft)
    ? firstNew(CLOSINGS)
    : (firstNew(openQuestions(draft)) ?? 'Tell me one thing that nobody else would notice.');
  const content = [remarkOn(answer, turn), next].filter(Boolean).join(' ');
  draft.transcript.push({ role: 'assistant', content });
  return content;
}
