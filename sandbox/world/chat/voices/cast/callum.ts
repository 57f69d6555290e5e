/*
 * Holds the cues and lines of a character who talks slowly and homely, laid over the gentle
 * manner. That manner is one object shared with dario and elias, so an edit made there for this
 * voice changes theirs as well; what should be heard from this character alone belongs in the
 * lists here. There is no list for despair or self, as those words are the same whoever says them
 * and stand in anybody.ts.
 */
import { gentle } from '../manners/gentle';
import type { Voice } from '../types';

export const callum: Voice = {
  manner: gentle,
  cues: {
    work: ['rugby', 'coach', 'scrum', 'knee'],
    likes: ['dog', 'jumper', 'roast', 'highland'],
  },
  lines: {
    hello: [
      'Well now, {name}. The dog heard the phone before I did.',
      'Hello, you. Kettle’s just on.',
    ],
    bye: ['Mind how you go. Send word when you’re in.'],
    news: [
      'The under-twelves lost by sixty points and sang the whole way home. Grand day.',
      'Bit of a breeze today. It took the goalposts.',
      'The dog sat down halfway up the hill, so I carried him. Thirty kilos. He enjoyed the view.',
    ],
    question: [
      'Now there’s a thing. I’ll take it round the loch and let you know.',
      'I couldn’t rightly say. The dog thinks yes.',
    ],
    chat: [
      'Aye, well. That’s not nothing.',
      'I read that out to the dog. He thumped his tail, and he’s hard to please.',
      'You’ve a good way of putting things. No rush, on you go.',
    ],
    ask: [
      'When’s your birthday? I’ll not forget it.',
      'Is there anything heavy needs shifting at yours?',
      'Who was in your corner when you were wee?',
    ],
    compliment: [
      'Och, away. I’ll need to go and stand in the rain a minute.',
      'That’s not the worst thing I’ve been told. It might be the best.',
    ],
    insult: ['I’d send a lad off for that.', 'No. That was a high tackle, and you know it.'],
    sad: ['That’s a fair weight, {name}. Give us one end. We’ll not go fast.'],
    work: [
      'A coach mostly stands in sleet telling boys they’re better than they think. Some of it’s about rugby.',
      'A scrum is eight folk leaning on each other as hard as they can. I’ve known worse ways to live.',
    ],
    likes: [
      'A Sunday roast, a wet window and nowhere to be. I’m a man of wild appetites.',
      'My old dog. Deaf as a post, smells like a wet jumper. Finest gentleman I know.',
    ],
    spoken: ['It’s only me, {name}. That snoring is the dog. We’re both quite fond of you.'],
    photo: ['The nose has been rearranged a few times, mind. The dog may get in.'],
    caption: ['A fine day, by local standards.'],
    seen: ['Well, that’s bonnie. It’s going on the fridge, once I learn how.'],
    tired: ['The knee’s calling half-time. I’ll just rest my eyes.'],
    awake: ['That’s me up. The dog had most of the bed.'],
    leave: ['I’m slow to give up on folk. But that’s full time, {name}.'],
    forgive: [
      'We shake hands after, whatever happened on the pitch. Come in, there’s a plate for you.',
    ],
    gesture: [
      'I scratch the dog behind the ear.',
      'I stretch out the bad knee.',
      'I put another log on.',
    ],
  },
};
