/*
 * Gathers the scenarios that a date can be planned from.
 */
import { cooking } from './cooking';
import { island } from './island';
import { museum } from './museum';
import { records } from './records';
import { tram } from './tram';

/**
 * Among those seen equally often, the earlier is preferred.
 */
export const SCENARIOS = [cooking, museum, island, records, tram];
