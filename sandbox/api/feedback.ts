/*
 * Takes in feedback and content reports from one form and files them with the time and the
 * player's email. A content report carries JSON in its body, which must point to a message in the
 * player's own matches.
 */
import type { Endpoints } from '../http/endpoints';
import { invalid, notFound } from '../http/problems';
import { signedIn } from '../http/signedIn';
import { matchesOf } from '../world/matches';
import type { Player } from '../world/players';

const CATEGORIES = ['bug', 'suggestion', 'feature_request', 'discovery', 'content_report'];
const MOST_CHARACTERS = 500;

/**
 * Of an attached file only the name, type and size are kept, not its content.
 */
const describe = (value: FormDataEntryValue) =>
  typeof value === 'string' ? value : { file: value.name, type: value.type, size: value.size };

/**
 * Spreading turns valid JSON such as null or 5 into an empty object, so it fails later for want of
 * a reason.
 */
function parse(body: string): Record<string, unknown> {
  try {
    return { ...JSON.parse(body) };
  } catch {
    throw invalid({ body: 'A report is written as JSON' });
  }
}

/** A report names its reason, and a message that a character wrote to this player. */
function readReport(player: Player, body: string) {
  const report = parse(body);
  if (typeof report.reason !== 'string') {
    throw invalid({ body: 'A report needs a reason' });
  }
  const message = matchesOf(player)
    .find(({ id }) => id === report.match_id)
    ?.messages.find(({ message_id }) => message_id === report.message_id);
  // Covers an unknown match, an unknown message and one the player wrote.
  if (message?.sender_type !== 'character') {
    throw notFound('Message');
  }
  return report;
}

export const feedback: Endpoints = (app, world) => {
  app.post('/api/feedback', (request) => {
    const player = signedIn(world, request);
    // Stays empty for a body that is not a form, which the category check then refuses.
    const fields: Record<string, unknown> = {};
    if (request.body instanceof FormData) {
      request.body.forEach((value, name) => {
        fields[name] = describe(value);
      });
    }
    // A form sends each line break as two characters.
    const body = typeof fields.body === 'string' ? fields.body.replaceAll('\r\n', '\n') : '';
    if (!CATEGORIES.includes(String(fields.category))) {
      throw invalid({ category: `One of ${CATEGORIES.join(', ')}` });
    }
    // For a content report the limit applies to the whole JSON text.
    if (!body.trim() || body.length > MOST_CHARACTERS) {
      throw invalid({ body: `Please write something, in at most ${MOST_CHARACTERS} characters` });
    }
    const isReport = fields.category === 'content_report';
    // readReport runs before add is called, so a refused report is not filed.
    world.reports.add({
      kind: isReport ? 'content report' : 'feedback',
      at: world.clock.iso(),
      player: player.email,
      content: isReport ? readReport(player, body) : fields,
    });
    return { success: true };
  });
};
