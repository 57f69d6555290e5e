import { StyleSheet, View } from 'react-native';

import { useStore } from '@/core/Store';
import { SPACING } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';
import { useKeyboardVisible } from '@/ui/useKeyboardVisible';
import { XPProgressBar } from '@/wallet/XPProgressBar';

import { useMatchState } from '../matchState';

import { BreakupBanner } from './BreakupBanner';
import { useChatContext } from './ChatContext';
import { RelationshipHealthMeter } from './RelationshipHealthMeter';
import { useIsBroken } from './useIsBroken';
import { useOnceAnswered } from './useOnceAnswered';

/** How the relationship stands, above the messages. */
export function Meters() {
  const { match } = useChatContext();
  const isBroken = useOnceAnswered(useIsBroken());
  return (
    <>
      <Progress />
      {isBroken ? <BreakupBanner characterName={match.characterName} /> : <Strain />}
    </>
  );
}

function Progress() {
  const { colors } = useTheme();
  const { match } = useChatContext();
  const { data: progress } = useMatchState(match.matchId, (state) => ({
    level: state.relationship_level,
    xp: state.relationship_xp,
    xpToNextLevel: state.xp_to_next_level,
  }));
  return (
    <View style={[styles.strip, { borderBottomColor: colors.border.light }]}>
      {progress && <XPProgressBar {...progress} compact />}
    </View>
  );
}

function Strain() {
  const { match, prompts } = useChatContext();
  const badXpChange = useStore(prompts, (state) => state.badXpChange);
  const isKeyboardVisible = useKeyboardVisible();
  const { data: strain = { badXp: 0 } } = useMatchState(match.matchId, (state) => ({
    badXp: state.bad_xp ?? 0,
    isCritical: state.is_critical,
  }));
  return (
    <RelationshipHealthMeter
      {...strain}
      badXpChange={badXpChange}
      characterName={match.characterName}
      compact={isKeyboardVisible}
    />
  );
}

const styles = StyleSheet.create({
  // As high without the bar, which waits for the true level.
  strip: {
    height: 41,
    justifyContent: 'center',
    paddingHorizontal: SPACING.lg,
    borderBottomWidth: 1,
  },
});
