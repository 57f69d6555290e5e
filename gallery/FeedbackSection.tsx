/*
 * Renders the specimens for the ways the app answers an action: a confetti burst, an alert, a
 * confirmation and a row of toasts. The dialogs and toasts are started by plain calls from the
 * button handlers, so the section keeps no state for them. Only the confetti is rendered here, and
 * a press counter decides when it appears and restarts.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { showAlert, showConfirm } from '@/ui/alerts';
import { ConfettiAnimation } from '@/ui/ConfettiAnimation';
import { GradientButton } from '@/ui/GradientButton';
import { toastManager, type ToastShowOptions, type ToastType } from '@/ui/toastManager';

import { row, Section, Specimen } from './Section';

/**
 * Each pair goes into one toastManager.show call. The type is also the React key and the title of
 * its button, so a type may stand here only once.
 */
const TOASTS: [ToastType, ToastShowOptions][] = [
  ['success', { text1: 'Image saved' }],
  ['error', { text1: 'Error', text2: 'Couldn’t send your message. Check your connection.' }],
  ['notification', { text1: 'Mara', text2: 'sent you a message', onPress: () => {} }],
  ['newMatch', { props: { characterName: 'Mara' } }],
  ['localNotification', { props: { title: 'Daily Gems Ready!', notificationType: 'daily_gems' } }],
  ['socialNotification', { props: { icon: 'eye', title: 'Somebody looked at your profile' } }],
  ['xpChange', { props: { xpGained: 12, previousLevel: 2, newLevel: 3 } }],
  ['awake', { props: { characterName: 'Mara' } }],
  ['traitChange', { props: { toastMessage: 'You grew bolder', capped: true } }],
];

export function FeedbackSection() {
  // Doubles as the key of ConfettiAnimation. At 0 nothing is rendered; going from 1 to 2 changes
  // the key, so React unmounts the old burst and mounts a new one, which starts it afresh even if
  // the last was still running.
  const [bursts, setBursts] = useState(0);
  return (
    <Section title="Answers">
      <Specimen label="ConfettiAnimation" style={styles.stage}>
        {bursts > 0 && <ConfettiAnimation key={bursts} />}
        <GradientButton title="Celebrate" onPress={() => setBursts(bursts + 1)} />
      </Specimen>
      <Specimen label="showAlert, showConfirm" style={row}>
        <GradientButton
          size="small"
          title="Alert"
          onPress={() => showAlert('Saved', 'The photo is in your library.')}
        />
        <GradientButton
          size="small"
          title="Confirm"
          onPress={() =>
            showConfirm('End this match?', 'You can’t write to each other afterwards.', 'End match')
          }
        />
      </Specimen>
      <Specimen label="toastManager" style={row}>
        {TOASTS.map(([type, options]) => (
          <GradientButton
            key={type}
            size="small"
            title={type}
            onPress={() => toastManager.show(type, options)}
          />
        ))}
      </Specimen>
    </Section>
  );
}

const styles = StyleSheet.create({
  stage: { height: 280, justifyContent: 'flex-end' },
});
