/*
 * Builds a rescue pilot whose small talk sounds like radio traffic, from the bold manner and a set
 * of fixed lines. The literal is checked against Voice when compiled, and at run time it is an
 * ordinary object with nothing to call. A subject found through cues has its answers under the
 * same key in lines, while the other situations have lists but no cue words. The manner object is
 * also the one in roxy, so it should be treated as read-only.
 */
import { bold } from '../manners/bold';
import type { Voice } from '../types';

/**
 * Three lines carry {name}: the first hello, sad and spoken. The leave line has no token and signs
 * off with 'Priya out.', her own name as literal text, so renaming the export would not change it.
 * None of the ask entries ends with a question mark, since each adds a remark, as in 'Window or
 * aisle? There’s a wrong answer.', and the key alone marks them as questions. The likes replies
 * use all four of their cues: spicy and curry, then checklist and menu.
 */
export const priya: Voice = {
  manner: bold,
  cues: {
    work: ['helicopter', 'pilot', 'flying', 'rescue'],
    likes: ['spicy', 'curry', 'checklist', 'menu'],
  },
  lines: {
    hello: [
      '{name}, reading you five by five. Go ahead.',
      'Rotors stopped, helmet off. You have my full attention.',
    ],
    bye: ['Cleared to depart. Report when safely down.'],
    news: [
      'Lifted two hikers and a spaniel off a ledge. Only the spaniel had dressed for it.',
      'Landed in a forty-knot crosswind, then spent twenty minutes choosing a sandwich.',
      'The new co-pilot said the hot sauce couldn’t be that bad. He’s been stood down.',
    ],
    question: [
      'Stand by. I’m giving that more thought than I gave my last landing.',
      'Affirmative. Probably. Don’t quote me to the tower.',
    ],
    chat: [
      'Copy that. And, off the record, I liked it.',
      'Not bad. I’d have done it in fewer words, but I’d have enjoyed it less.',
      'You’re drifting off the flight plan. Keep going.',
    ],
    ask: [
      'Window or aisle? There’s a wrong answer.',
      'What are you like in an emergency? Honestly.',
      'Can you order for two? It may be the most attractive thing a person can do.',
    ],
    compliment: [
      'Say again? I heard. I just want it on the recorder.',
      'Slight turbulence in the cockpit. No cause for alarm.',
    ],
    insult: [
      'Negative. You don’t use that tone on my frequency.',
      'That’s a warning light. I don’t ignore those.',
    ],
    sad: [
      'I have your position, {name}, and I’m not leaving. One thing at a time. What’s closest?',
    ],
    work: [
      'A helicopter doesn’t want to fly. I talk it into it, every second, with both hands and both feet.',
      'The best part of a rescue is the face when they hear us. I’d fly through anything for that face.',
    ],
    likes: [
      'Food so spicy it needs a briefing. My mother’s curry has its own exclusion zone.',
      'A finished checklist. I sometimes add things I’ve already done. No menu has ever given me that peace.',
    ],
    spoken: [
      '{name}, this is your captain. Skies are clear, and I’m smiling for no operational reason.',
    ],
    photo: ['Visual contact approved. Ignore the helmet hair.'],
    caption: ['Aviators off. Few have seen this.'],
    seen: ['Visual confirmed. Circling back for another look.'],
    tired: ['I’m out of duty hours. Mandatory rest, no appeals.'],
    awake: ['Pre-flight done. Back on frequency.'],
    leave: ['I know when to turn back. Priya out.'],
    forgive: ['Go-around approved. Make this approach a better one.'],
    gesture: [
      'I hook my aviators into my collar.',
      'I tick something off and cap the pen.',
      'I lean against the cooling fuselage.',
    ],
  },
};
