/*
 * Merges four tables of places into one; PlaceName is their keys' union.
 */
import { FIELDS } from './fields';
import { OUTINGS } from './outings';
import { STAGES } from './stages';
import { TRADES } from './trades';

export const PLACES = { ...TRADES, ...STAGES, ...FIELDS, ...OUTINGS };

export type PlaceName = keyof typeof PLACES;
