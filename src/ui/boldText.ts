/*
 * Holds the system's bold-text adjustment in one module variable and works out heavier faces or
 * weights from such a value. initBoldText sets the start value and has it read again whenever the
 * app becomes active; a changed value reaches useBoldText through the listeners.
 */
import { useSyncExternalStore } from 'react';
import { AppState, type TextStyle } from 'react-native';

import { fontWeight } from '@/platform/fontWeight';

import { FONT_FAMILY_BOLD_MAP } from './typography';

type Weight = TextStyle['fontWeight'];

/** How much heavier the system's bold-text setting wants every text, in units of font weight. */
let adjustment = 0;
const listeners = new Set<() => void>();

export function initBoldText(): void {
  adjustment = fontWeight.initialAdjustment ?? 0;
  AppState.addEventListener('change', (state) => {
    if (state === 'active') void refreshBoldText();
  });
}

export async function refreshBoldText(): Promise<void> {
  const read = (await fontWeight.getAdjustment().catch(() => null)) ?? fontWeight.initialAdjustment;
  // Null, NaN, infinite and negative readings all count as 0, no adjustment.
  const next = read !== null && Number.isFinite(read) && read > 0 ? read : 0;
  if (next === adjustment) return;
  adjustment = next;
  listeners.forEach((listener) => listener());
}

export function getFontWeightAdjustment(): number {
  return adjustment;
}

export function subscribeBoldText(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

export function useBoldText(): { enabled: boolean; adjustment: number } {
  const current = useSyncExternalStore(
    subscribeBoldText,
    getFontWeightAdjustment,
    getFontWeightAdjustment,
  );
  return { enabled: current > 0, adjustment: current };
}

/** The bolder face or weight for a text, or null where the setting changes nothing. */
export function computeBoldOverride(
  style: TextStyle,
  adjustment: number,
): Pick<TextStyle, 'fontFamily' | 'fontWeight'> | null {
  // Written as a negation so that NaN ends here too.
  if (!(adjustment > 0)) return null;

  // A named family wins over fontWeight: its face is swapped, and a family without an entry in the
  // map stays as it is.
  if (style.fontFamily) {
    const bolder = FONT_FAMILY_BOLD_MAP[style.fontFamily];
    return bolder ? { fontFamily: bolder } : null;
  }

  const base = toNumericWeight(style.fontWeight);
  // 400 + 300 gives 700, and 700 + 300 stops at 900. 400 + 40 rounds back to 400, so nothing is
  // overridden.
  const target = Math.round(Math.min(900, base + adjustment) / 100) * 100;
  return target > base ? { fontWeight: String(target) as Weight } : null;
}

export function toNumericWeight(weight: Weight): number {
  if (typeof weight === 'number') return weight;
  if (weight === 'bold') return 700;
  // 'normal' and a missing weight parse to NaN and become 400.
  return Number.parseInt(weight ?? '', 10) || 400;
}
