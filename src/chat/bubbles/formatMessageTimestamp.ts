const makeFormats = (zoneOffset: number) => ({
  zoneOffset,
  time: new Intl.DateTimeFormat(undefined, { hour: 'numeric', minute: '2-digit' }),
  day: new Intl.DateTimeFormat(undefined, { month: 'short', day: 'numeric' }),
});

/** Too slow on a phone to make for every row. They keep the time zone that they were made in. */
let formats: ReturnType<typeof makeFormats> | undefined;

const isSameDay = (a: Date, b: Date) => a.toDateString() === b.toDateString();

/** "3:07 PM", "Yesterday, 3:07 PM", "Mar 5, 3:07 PM", "Mar 5 '24, 3:07 PM"; empty when unreadable. */
export function formatMessageTimestamp(timestamp: string): string {
  const sent = new Date(timestamp);
  if (Number.isNaN(sent.getTime())) return '';

  const now = new Date();
  const zoneOffset = now.getTimezoneOffset();
  if (formats?.zoneOffset !== zoneOffset) formats = makeFormats(zoneOffset);

  const time = formats.time.format(sent);
  if (isSameDay(sent, now)) return time;
  const yesterday = new Date(now.getFullYear(), now.getMonth(), now.getDate() - 1);
  if (isSameDay(sent, yesterday)) return `Yesterday, ${time}`;

  const year = sent.getFullYear();
  const shortYear = year === now.getFullYear() ? '' : ` '${String(year).slice(-2)}`;
  return `${formats.day.format(sent)}${shortYear}, ${time}`;
}
