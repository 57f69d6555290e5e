/*
 * Shows the level and XP components, from bars and badges to the toast and the celebration of a
 * new level. Each interactive specimen holds its own state, so a press in one leaves the others
 * alone. The celebrations run through a real CelebrationQueue: a button adds to it, useStore reads
 * its state back, and the claim and dismissal callbacks return to it.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useStore } from '@/core/Store';
import { Button } from '@/ui/Button';
import { CelebrationQueue } from '@/wallet/celebration/CelebrationQueue';
import { LevelBadge } from '@/wallet/LevelBadge';
import { LevelProgressModal } from '@/wallet/LevelProgressModal';
import { LevelUpCelebration } from '@/wallet/LevelUpCelebration';
import type { LevelUpData } from '@/wallet/types';
import { Wallet } from '@/wallet/Wallet';
import { XPChangeToast } from '@/wallet/XPChangeToast';
import { xpThresholdForLevel } from '@/wallet/xpCurve';
import { XPProgressBar } from '@/wallet/XPProgressBar';

import { portrait } from './PictureSection';
import { row, Section, Specimen } from './Section';

export function LevelSection() {
  return (
    <Section title="Levels">
      <Bars />
      <Specimen label="XPProgressBar: overlay, and at the highest level" style={styles.photo}>
        <XPProgressBar overlay level={4} xp={250} themeColor="#E91E63" />
        <XPProgressBar overlay level={100} xp={0} themeColor="#E91E63" />
      </Specimen>
      <Specimen label="LevelBadge: small, medium, large" style={row}>
        {(['primary', 'secondary', 'outline', 'compact'] as const).flatMap((variant) =>
          (['small', 'medium', 'large'] as const).map((size) => (
            <LevelBadge
              key={variant + size}
              level={12}
              variant={variant}
              size={size}
              showPrefix={variant !== 'compact'}
            />
          )),
        )}
      </Specimen>
      <GlobalLevel />
      <Toasts />
      <Celebrations />
    </Section>
  );
}

function Bars() {
  // Level and xp share one object so that they change in a single update. The xp is a running
  // total and is not set back when the level rises.
  const [{ level, xp }, setMatch] = useState({ level: 4, xp: 250 });
  // The level rises as soon as the new total reaches the threshold of the next one, equality
  // included. From 250 the first press gives 280, and that total is what gets compared. A press
  // adds one level at most, which is right as long as no level spans fewer than 30 XP.
  const gain = () =>
    setMatch({ level: xp + 30 < xpThresholdForLevel(level + 1) ? level : level + 1, xp: xp + 30 });
  return (
    <Specimen label="XPProgressBar: full, compact, at the highest level">
      <XPProgressBar level={level} xp={xp} themeColor="#E91E63" />
      <XPProgressBar compact level={level} xp={xp} />
      <XPProgressBar level={100} xp={0} />
      <XPProgressBar compact level={100} xp={0} />
      <Button size="small" title="Gain 30 XP" onPress={gain} />
    </Specimen>
  );
}

/**
 * The percentage is written by hand and has to agree with the other three numbers: 1590 - 1376 =
 * 214 XP gained out of 1758 - 1376 = 382, which is 56 percent.
 */
const PROGRESS = {
  current_xp: 1590,
  xp_for_current_level: 1376,
  xp_for_next_level: 1758,
  progress_percent: 56,
};

function GlobalLevel() {
  const [isOpen, setOpen] = useState(false);
  return (
    <Specimen label="LevelProgressModal">
      <Button title="Show my level" onPress={() => setOpen(true)} />
      <LevelProgressModal
        visible={isOpen}
        onClose={() => setOpen(false)}
        level={10}
        progress={PROGRESS}
      />
    </Specimen>
  );
}

function Toasts() {
  // One value says both whether the toast is visible and which level it reports. Null hides it; 4
  // equals previousLevel, so it is a plain gain; 5 is a gain that brings a new level. onHide has
  // to set it back to null, or a second press on the same button would change nothing.
  const [newLevel, setNewLevel] = useState<number | null>(null);
  return (
    <Specimen label="XPChangeToast" style={[row, styles.chat]}>
      <Button size="small" title="A gain" onPress={() => setNewLevel(4)} />
      <Button size="small" title="A gain with a level" onPress={() => setNewLevel(5)} />
      <XPChangeToast
        visible={newLevel !== null}
        xpGained={12}
        previousLevel={4}
        newLevel={newLevel ?? undefined}
        onHide={() => setNewLevel(null)}
      />
    </Specimen>
  );
}

/**
 * The index becomes the entry_id, so the ids run from 0 to 5 without a repeat. The title and
 * category are the same for each entry.
 */
const SECRETS = [
  'I say good night to every hive. Out loud, and by name.',
  'My grandmother left me her veil and one jar. I have never opened the jar.',
  'I lose on staircases on purpose.',
  'The first queen was named after a teacher who told me to sit still.',
  'I read the last page first because I cannot bear to lose anybody by surprise.',
  'There is a second chair on the roof now.',
].map((content, entry_id) => ({ entry_id, title: 'A secret', category: 'past', content }));

/**
 * Takes the first entries of SECRETS, so a count of 0 gives an empty list and a count above six
 * would give just the six. levelUp(5, 25, 1) is level 5 with 25 gems and the first secret.
 */
const levelUp = (new_level: number, gems_earned: number, secrets: number): LevelUpData => ({
  new_level,
  rewards: { gems_earned },
  unlocked_lorebook: SECRETS.slice(0, secrets),
});

function Celebrations() {
  // Built in an initializer so that one queue lasts as long as the component; made in the body,
  // each render would bring a new one and lose what was waiting.
  const [queue] = useState(() => new CelebrationQueue(new Wallet(null)));
  const { isVisible, currentCelebration } = useStore(queue, (state) => state);
  // The days are turned into a date that far back, at 86,400,000 milliseconds a day: 12 gives this
  // time twelve days ago, 0 gives now. With hasPortrait false an empty string goes in place of the
  // picture.
  const celebrate = (data: LevelUpData, color: string, days: number, hasPortrait = true) =>
    queue.showCelebration(
      data,
      hasPortrait ? portrait('#FFC9A3', '#5838fa') : '',
      color,
      new Date(Date.now() - days * 86_400_000),
      'mara',
    );
  // Both calls come from one press, so the second arrives while the first celebration is still
  // unanswered. The different levels and colours let the two be told apart.
  const celebrateTwice = () => {
    celebrate(levelUp(3, 10, 1), '#5838fa', 1);
    celebrate(levelUp(4, 10, 0), '#12866F', 1);
  };

  // Mounted only while the queue has a current celebration. claimReward and onNativeDismissed are
  // passed on without their queue, so turning them into ordinary methods that use this would break
  // them.
  return (
    <Specimen label="LevelUpCelebration" style={row}>
      <Button
        size="small"
        title="Gems and a secret"
        onPress={() => celebrate(levelUp(5, 25, 1), '#E91E63', 12)}
      />
      <Button
        size="small"
        title="Many secrets"
        onPress={() => celebrate(levelUp(100, 1000, 6), '#2467B3', 400)}
      />
      <Button
        size="small"
        title="Nothing but the level"
        onPress={() => celebrate({ new_level: 2 }, '', 0, false)}
      />
      <Button size="small" title="Two at once" onPress={celebrateTwice} />
      {currentCelebration && (
        <LevelUpCelebration
          {...currentCelebration}
          isVisible={isVisible}
          onClaim={queue.claimReward}
          onShow={() => {}}
          onDismiss={queue.onNativeDismissed}
        />
      )}
    </Specimen>
  );
}

const styles = StyleSheet.create({
  photo: { backgroundColor: '#5B4A63' },
  chat: { height: 250, alignContent: 'flex-start' },
});
