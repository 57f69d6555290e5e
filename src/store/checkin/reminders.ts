import { logger } from '@/core/logger';
import { translator } from '@/i18n/translator';
import { dismissReminders } from '@/notifications/dismissFromTray';
import { cancelNotification, scheduleNotification } from '@/notifications/scheduling';

import type { CheckInStatus, CheckInTrackDay } from '../types';

import { trackDayRewardLabel } from './labels';

export const CHECK_IN_READY_ID = 'daily-check-in-ready';
export const CHECK_IN_AT_RISK_ID = 'daily-check-in-at-risk';

// By the device's clock: nobody is woken for a reward.
const MORNING_HOUR = 9;
const NIGHT_HOUR = 22;
const AT_RISK_HOUR = 20;
const SHORTEST_STREAK = 2;

interface ReminderPlan {
  ready?: { at: Date; day: number; reward?: CheckInTrackDay };
  atRisk?: { at: Date; streak: number; reward?: CheckInTrackDay };
}

export function planCheckInReminders(status: CheckInStatus, now = new Date()): ReminderPlan {
  if (!status.enabled) return {};
  const { streak } = status;
  const reward = status.track.find(({ day }) => day === status.next_day);
  const opensAt = status.claimable ? null : dateOf(status.next_claim_at);
  const readyAt = opensAt ? inWakingHours(opensAt) : now;
  const evening = atHour(readyAt, AT_RISK_HOUR);
  const breaksAt = dateOf(status.streak_breaks_at);
  const canBeSaved = evening > now && evening > readyAt && (!breaksAt || breaksAt > evening);
  return {
    ...(readyAt > now && { ready: { at: readyAt, day: streak + 1, reward } }),
    ...(streak >= SHORTEST_STREAK && canBeSaved && { atRisk: { at: evening, streak, reward } }),
  };
}

/** Which of the delivered reminders tell of what was claimed or is lost. */
function outlivedReminders(status: CheckInStatus): string[] {
  const { enabled, claimable, next_claim_at, streak, streak_breaks_at } = status;
  const hasPassed = (date: Date | null) => date !== null && date.getTime() <= Date.now();
  // A status from before the reward opened says nothing about the reminder that came with it.
  const isWaiting = enabled && (claimable || hasPassed(dateOf(next_claim_at)));
  // Both name a day of the streak. Once that is lost, the reward of the first day waits.
  const isLost = streak === 0 || hasPassed(dateOf(streak_breaks_at));
  if (!isWaiting || isLost) return [CHECK_IN_READY_ID, CHECK_IN_AT_RISK_ID];
  return streak < SHORTEST_STREAK ? [CHECK_IN_AT_RISK_ID] : [];
}

/**
 * Never fails. `isWanted` is asked before each reminder: meanwhile a newer status may have come, or the
 * player may have signed out.
 */
export async function syncCheckInNotifications(
  status: CheckInStatus,
  isWanted: () => boolean,
): Promise<void> {
  try {
    await cancelCheckInNotifications();
    void dismissReminders(...outlivedReminders(status));
    const { ready, atRisk } = planCheckInReminders(status);
    const data = { type: 'daily_check_in' };
    if (ready && isWanted()) {
      await scheduleNotification({
        identifier: CHECK_IN_READY_ID,
        title: translator.t('notifications.localCheckInReadyTitle'),
        body: translator.t('notifications.localCheckInReadyBody', {
          day: ready.day,
          reward: nameOf(ready.reward),
        }),
        data,
        triggerDate: ready.at,
      });
    }
    if (atRisk && isWanted()) {
      await scheduleNotification({
        identifier: CHECK_IN_AT_RISK_ID,
        title: translator.t('notifications.localCheckInAtRiskTitle'),
        body: translator.t('notifications.localCheckInAtRiskBody', {
          count: atRisk.streak,
          reward: nameOf(atRisk.reward),
        }),
        data,
        triggerDate: atRisk.at,
      });
    }
  } catch (error) {
    logger.warn('[DailyCheckIn] Could not plan the reminders:', error);
  }
}

export const cancelCheckInNotifications = () =>
  Promise.all([CHECK_IN_READY_ID, CHECK_IN_AT_RISK_ID].map(cancelNotification));

const nameOf = (reward: CheckInTrackDay | undefined) =>
  reward ? trackDayRewardLabel(translator.t, reward) : translator.t('store.checkIn.title');

function dateOf(text: string | null): Date | null {
  const time = Date.parse(text ?? '');
  return Number.isNaN(time) ? null : new Date(time);
}

const atHour = (date: Date, hour: number, daysLater = 0) =>
  new Date(date.getFullYear(), date.getMonth(), date.getDate() + daysLater, hour);

function inWakingHours(date: Date): Date {
  if (date.getHours() < MORNING_HOUR) return atHour(date, MORNING_HOUR);
  return date.getHours() < NIGHT_HOUR ? date : atHour(date, MORNING_HOUR, 1);
}
