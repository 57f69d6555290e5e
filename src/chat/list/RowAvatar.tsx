import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { Avatar } from '@/ui/Avatar';
import { StatusDot } from '@/ui/StatusDot';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { StaminaGauge } from '@/wallet/StaminaGauge';

import type { ChatSummary } from '../types';

import { STAMINA_WHEN_UNKNOWN } from './sortChats';

const RING_SIZE = 56;
const BADGE_SIZE = 22;

/** The picture in its stamina ring, and a sign in each corner that has something to say. */
export function RowAvatar({ chat }: { chat: ChatSummary }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { unread_count, stamina, availability } = chat;
  const isBroken = chat.state === 'broken';
  const trouble = isBroken ? 'error' : 'warning';
  const alarm = { backgroundColor: colors.status.error, borderColor: colors.cardBg };

  return (
    <View>
      <StaminaGauge
        current={stamina?.current ?? STAMINA_WHEN_UNKNOWN}
        maximum={stamina?.maximum ?? STAMINA_WHEN_UNKNOWN}
        size={RING_SIZE}
        strokeWidth={3}
      >
        <Avatar name={chat.character_name} source={chat.avatar_url} size={48} preset="listAvatar" />
      </StaminaGauge>
      {unread_count > 0 && (
        <View style={[styles.badge, styles.unread, alarm]}>
          <Text style={[styles.count, { color: colors.white }]} allowFontScaling={false}>
            {unread_count > 99 ? '99+' : unread_count}
          </Text>
        </View>
      )}
      {(isBroken || chat.is_critical) && (
        <View
          style={[
            styles.badge,
            styles.health,
            // The pale shades: on the full ones, signs of the same colour would be lost.
            { backgroundColor: colors.background[trouble], borderColor: colors.status[trouble] },
          ]}
        >
          <Text style={styles.sign} allowFontScaling={false}>
            {isBroken ? '💔' : '⚠️'}
          </Text>
        </View>
      )}
      {stamina?.is_resting ? (
        <View style={[styles.resting, alarm]}>
          <Text
            style={[styles.restingText, { color: colors.white }]}
            numberOfLines={1}
            adjustsFontSizeToFit
            allowFontScaling={false}
          >
            {t('matches.offline')}
          </Text>
        </View>
      ) : (
        availability && (
          <View style={styles.presence}>
            <StatusDot status={availability} size={14} />
          </View>
        )
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    top: -4,
    minWidth: BADGE_SIZE,
    height: BADGE_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: BADGE_SIZE / 2,
  },
  unread: { end: -4, paddingHorizontal: 4 },
  health: { start: -4 },
  count: { fontFamily: 'DMSans-Bold', fontSize: 11, writingDirection: 'ltr' },
  sign: { fontSize: 10 },
  presence: { position: 'absolute', bottom: 1, end: 1 },
  resting: {
    position: 'absolute',
    bottom: -4,
    end: -4,
    maxWidth: RING_SIZE + 8,
    paddingHorizontal: 4,
    paddingVertical: 1,
    borderWidth: 1.5,
    borderRadius: 8,
  },
  restingText: { fontFamily: 'DMSans-Bold', fontSize: 9, textTransform: 'uppercase' },
});
