/*
 * Asks two questions about a selfie: where the user's photo comes from, and whether to pay for
 * another when one exists. Each question has one body, used in two frames: a modal of its own that
 * goes through the modal coordinator, or a layer for use over a modal already open. Answers leave
 * through callbacks and nothing here closes a prompt, so the owner has to take visible back or
 * unmount the layer.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { ModalId } from '@/core/modalIds';
import { useCoordinatedModal } from '@/core/useCoordinatedModal';
import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { PromptLayer } from '@/ui/PromptLayer';
import { PromptMessage } from '@/ui/PromptMessage';
import { PromptModal } from '@/ui/PromptModal';
import { SPACING } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';

interface SelfiePromptProps {
  /** The user wants to choose a photo from the library. */
  onConfirm: () => void;
  /** Without it the camera isn't offered. */
  onTakeSelfie?: () => void;
  /**
   * Also called when the modal is left by going back or dropped by the coordinator, so it must
   * cope with no button having been pressed.
   */
  onCancel: () => void;
  isDateSelfie?: boolean;
}

interface ExistingSelfieProps {
  onView: () => void;
  onCreateNew: () => void;
  onCancel: () => void;
  /**
   * Ready-made text, for instance 199 gems, put into the body, the button and its spoken label as
   * it is.
   */
  costLabel: string;
}

/**
 * The modal and the layer share this id, so a test finds the question in either frame.
 */
const PROMPT_ID = 'selfie-prompt';
const EXISTING_ID = 'existing-selfie-prompt';
const ICON_SIZE = 36;

/**
 * Reads the theme through a hook, so it has to be called at the top of a component, before any
 * return.
 */
function useCardStyle() {
  return [styles.card, { backgroundColor: useTheme().colors.cardBg }];
}

/** Asks where the user's photo for a selfie with the character comes from. */
export function SelfiePromptModal({ visible, ...card }: SelfiePromptProps & { visible: boolean }) {
  const { t } = useTranslation();
  // The same choice of key as for the title in Sources, so the modal's name and its visible
  // heading agree.
  const name = t(card.isDateSelfie ? 'selfie.dateSelfie' : 'selfie.coupleSelfie');
  return (
    <Coordinated visible={visible} name={name} onCancel={card.onCancel} testID={PROMPT_ID}>
      <Sources {...card} />
    </Coordinated>
  );
}

/** The same card, for laying over a modal that is on screen already. */
export function SelfiePromptContent(card: SelfiePromptProps) {
  const cardStyle = useCardStyle();
  return (
    <PromptLayer cardStyle={cardStyle} testID={PROMPT_ID}>
      <Sources {...card} />
    </PromptLayer>
  );
}

/** Asks before a second selfie of the same date is paid for. */
export function ExistingSelfieModal({
  visible,
  ...card
}: ExistingSelfieProps & { visible: boolean }) {
  const { t } = useTranslation();
  const name = t('selfie.alreadyHaveOne');
  return (
    <Coordinated visible={visible} name={name} onCancel={card.onCancel} testID={EXISTING_ID}>
      <ViewOrCreate {...card} />
    </Coordinated>
  );
}

/**
 * Takes no visible flag: it is shown for as long as it is mounted.
 */
export function ExistingSelfieContent(card: ExistingSelfieProps) {
  const cardStyle = useCardStyle();
  return (
    <PromptLayer cardStyle={cardStyle} testID={EXISTING_ID}>
      <ViewOrCreate {...card} />
    </PromptLayer>
  );
}

interface CoordinatedProps {
  visible: boolean;
  name: string;
  onCancel: () => void;
  children: ReactNode;
  testID: string;
}

/**
 * Both modals register under the same id, so to the coordinator they are one prompt. If it drops
 * the request, onCancel tells the owner, whose visible flag would otherwise stay true with nothing
 * on screen.
 */
function Coordinated({ onCancel, ...prompt }: CoordinatedProps) {
  const cardStyle = useCardStyle();
  const modal = useCoordinatedModal(ModalId.SelfiePrompt, prompt.visible, {
    nativeShowAck: true,
    onDropped: onCancel,
  });
  return <PromptModal {...prompt} coordinated={modal} onBack={onCancel} cardStyle={cardStyle} />;
}

/**
 * With a camera the library is the quiet second choice; without one it becomes the solid main
 * button.
 */
function Sources({ onConfirm, onTakeSelfie, onCancel, isDateSelfie }: SelfiePromptProps) {
  const { t } = useTranslation();
  return (
    <>
      <PromptMessage
        icon="camera"
        iconSize={ICON_SIZE}
        title={t(isDateSelfie ? 'selfie.dateSelfie' : 'selfie.coupleSelfie')}
        body={t(isDateSelfie ? 'selfie.usePhotoDate' : 'selfie.usePhotoCouple')}
        testID={PROMPT_ID}
      />
      <Answers onCancel={onCancel}>
        {onTakeSelfie && (
          <Button
            title={t('selfie.takeSelfie')}
            onPress={onTakeSelfie}
            accessibilityLabel="Take a selfie"
          />
        )}
        <Button
          variant={onTakeSelfie ? 'quiet' : 'solid'}
          title={t('selfie.chooseFromLibrary')}
          onPress={onConfirm}
          accessibilityLabel="Choose from library"
        />
      </Answers>
    </>
  );
}

function ViewOrCreate({ onView, onCreateNew, onCancel, costLabel: cost }: ExistingSelfieProps) {
  const { t } = useTranslation();
  return (
    <>
      <PromptMessage
        icon="images"
        iconSize={ICON_SIZE}
        title={t('selfie.alreadyHaveOne')}
        body={t('selfie.viewOrCreateFor', { cost })}
        testID={EXISTING_ID}
      />
      <Answers onCancel={onCancel}>
        <Button
          title={t('selfie.createNewWithCost', { cost })}
          onPress={onCreateNew}
          accessibilityLabel={`Create new selfie for ${cost}`}
        />
        <Button
          variant="quiet"
          title={t('selfie.viewExisting')}
          onPress={onView}
          accessibilityLabel="View existing selfie"
        />
      </Answers>
    </>
  );
}

/**
 * Puts Cancel below whatever answers the question has, so both bodies end alike.
 */
function Answers({ onCancel, children }: { onCancel: () => void; children: ReactNode }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <View style={styles.answers}>
      {children}
      <Button
        variant="plain"
        title={t('common.cancel')}
        onPress={onCancel}
        textStyle={{ color: colors.text.tertiary }}
        accessibilityLabel="Cancel"
      />
    </View>
  );
}

const styles = StyleSheet.create({
  card: { maxWidth: 320, paddingBottom: SPACING.md },
  answers: { alignSelf: 'stretch', gap: 10, marginTop: SPACING.xl },
});
