/*
 * Finds the icon component for a category key and draws it, with DefaultIcon for a key outside the
 * known ones.
 */
import { createElement, type ComponentType } from 'react';

import { isKnownCategory, type KnownCategoryKey } from './categories';
import { DefaultIcon, type IconProps } from './icons/drawing';
import * as genres from './icons/genres';
import * as tropes from './icons/tropes';

/**
 * Typed by the known keys, so the compiler reports a key that is added there without an icon here.
 */
const ICONS: Record<KnownCategoryKey, ComponentType<IconProps>> = {
  'slow-burn': tropes.SlowBurnIcon,
  'enemies-to-lovers': tropes.EnemiesToLoversIcon,
  sunshine: tropes.SunshineIcon,
  'brooding-loner': tropes.BroodingLonerIcon,
  protector: tropes.ProtectorIcon,
  'dark-intense': tropes.DarkIntenseIcon,
  mysterious: tropes.MysteriousIcon,
  'chaotic-energy': tropes.ChaoticEnergyIcon,
  flirt: tropes.FlirtIcon,
  romantic: tropes.RomanticIcon,
  playful: tropes.PlayfulIcon,
  fantasy: genres.FantasyIcon,
  'k-drama': genres.KDramaIcon,
  athlete: genres.AthleteIcon,
  'active-duty': genres.ActiveDutyIcon,
  'high-society': genres.HighSocietyIcon,
  rebel: genres.RebelIcon,
};

export const getCategoryIcon = (key: string): ComponentType<IconProps> =>
  isKnownCategory(key) ? ICONS[key] : DefaultIcon;

export function CategoryIcon({ categoryKey, ...icon }: IconProps & { categoryKey: string }) {
  // The component is chosen at run time, hence createElement in place of a fixed tag. The key is
  // split off first, so the icon receives only its own props.
  return createElement(getCategoryIcon(categoryKey), icon);
}
