const GMAIL = 'gmail.com';
const GMAIL_DOMAINS = [GMAIL, 'googlemail.com'];

/** What on-device conversion measurement takes for the same in a Gmail address. */
const LOOKALIKES: Record<string, string> = { '.': '', i: 'l', 1: 'l', 0: 'o', 2: 'z', 5: 's' };

/** The form in which addresses are compared on the device. Null for a text that is no address. */
export function normalizeEmailForOdm(email: string): string | null {
  const address = email.replace(/\s/g, '').toLowerCase();
  const at = address.lastIndexOf('@');
  if (at <= 0 || at === address.length - 1) return null;
  if (!GMAIL_DOMAINS.includes(address.slice(at + 1))) return address;
  const localPart = [...address.slice(0, at)].map((sign) => LOOKALIKES[sign] ?? sign).join('');
  return `${localPart}@${GMAIL}`;
}
