/*
 * Builds the body of a report about a chat message. extractReportedText picks and shortens the
 * text, and buildContentReportBody then shortens it again if the finished JSON is still too long.
 */
import { cutText } from '@/core/cutText';

const MAX_REPORTED_TEXT = 150;
const MAX_BODY = 500;

/** In the order in which they are offered. */
export const REPORT_REASONS = [
  { value: 'gibberish', labelKey: 'chat.report.reasonGibberish' },
  { value: 'low_quality_image', labelKey: 'chat.report.reasonLowQualityImage' },
  { value: 'sexual_content', labelKey: 'chat.report.reasonSexualContent' },
  { value: 'hate_speech', labelKey: 'chat.report.reasonHateSpeech' },
  { value: 'harassment', labelKey: 'chat.report.reasonHarassment' },
  { value: 'self_harm', labelKey: 'chat.report.reasonSelfHarm' },
  { value: 'violence', labelKey: 'chat.report.reasonViolence' },
  { value: 'other', labelKey: 'chat.report.reasonOther' },
] as const;
/**
 * Derived from the list above, so a reason added there is accepted here as well.
 */
export type ReportReason = (typeof REPORT_REASONS)[number]['value'];

interface ReportedMessage {
  type: string;
  contents?: { text?: string | null; content?: string | null } | null;
}

export function extractReportedText({ type, contents }: ReportedMessage): string {
  // A message without text is reported by its type, such as "[image]".
  if (type !== 'text') return `[${type}]`;
  // An empty text gives way to content, but one of blanks alone does not: it is trimmed to nothing
  // afterwards.
  return cutText((contents?.text || contents?.content || '').trim(), MAX_REPORTED_TEXT);
}

/** The report as JSON text. The server takes 500 characters, so the reported text gives way. */
export function buildContentReportBody(
  matchId: string,
  messageId: number,
  reason: ReportReason,
  reportedText: string,
  messageType?: string,
): string {
  const bodyWith = (length: number) =>
    JSON.stringify({
      reason,
      message_id: messageId,
      match_id: matchId,
      message_type: messageType,
      reported_text: cutText(reportedText, length),
    });
  let length = reportedText.length;
  // The serialized body is measured, not the text, because escaping lengthens it: a quote takes
  // two characters, a control character six. At length 0 the loop ends whatever the size, so a
  // very long match id still yields valid JSON, with an empty reported_text.
  while (length > 0 && bodyWith(length).length > MAX_BODY) length -= 1;
  return bodyWith(length);
}
