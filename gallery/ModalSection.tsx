/*
 * Shows prompts and sheets, each behind a button of its own. Opener owns the visible flag and
 * passes it down with a close function; the content decides how to show itself and when to call
 * close. FormSheet and ListSheet add state of their own, which outlives a closing because they
 * stay mounted.
 */
import { useState, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { LanguageRevertSheet } from '@/account/language/LanguageRevertSheet';
import { Button, ButtonRow } from '@/ui/Button';
import { CloseButton } from '@/ui/CloseButton';
import { DeletePhotoConfirmModal } from '@/ui/DeletePhotoConfirmModal';
import { PromptLayer } from '@/ui/PromptLayer';
import { PromptMessage } from '@/ui/PromptMessage';
import { PromptModal } from '@/ui/PromptModal';
import { RateAppPreprompt } from '@/ui/RateAppPreprompt';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Sheet } from '@/ui/Sheet';
import { TextInput } from '@/ui/TextInput';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { row, Section, Specimen } from './Section';

/**
 * The content can close itself through this but not open itself; opening belongs to the button in
 * Opener.
 */
interface Opened {
  visible: boolean;
  close: () => void;
}

/**
 * LanguageRevertSheet is opened by having a prior language and not by a flag, so visible is
 * translated into 'en' or null for it. The prompts that ask a question send each answer to close,
 * as there is nothing here to rate, delete or switch.
 */
export function ModalSection() {
  return (
    <Section title="Prompts and sheets">
      <Specimen label="PromptModal" style={row}>
        <Opener title="An offer">{(opened) => <Offer {...opened} />}</Opener>
        <Opener title="Rate the app">
          {({ visible, close }) => (
            <RateAppPreprompt
              visible={visible}
              onYes={close}
              onMaybeLater={close}
              onDropped={close}
            />
          )}
        </Opener>
        <Opener title="Delete a photo">
          {({ visible, close }) => (
            <DeletePhotoConfirmModal visible={visible} onConfirm={close} onCancel={close} />
          )}
        </Opener>
      </Specimen>
      <Specimen label="Sheet; a row of the list lays a PromptLayer over it" style={row}>
        <Opener title="A form">{(opened) => <FormSheet {...opened} />}</Opener>
        <Opener title="A long list">{(opened) => <ListSheet {...opened} />}</Opener>
        <Opener title="Change the language">
          {({ visible, close }) => (
            <LanguageRevertSheet
              priorLanguage={visible ? 'en' : null}
              currentLanguage="es-419"
              onKeep={close}
              onSwitchBack={close}
              onDropped={close}
            />
          )}
        </Opener>
      </Specimen>
    </Section>
  );
}

/**
 * Calls children on every render, with visible false as well. Rendering the content only while it
 * is visible would unmount it at the moment of closing, leaving no time for a closing animation
 * and dropping its state.
 */
function Opener({ title, children }: { title: string; children: (opened: Opened) => ReactNode }) {
  const [visible, setVisible] = useState(false);
  return (
    <>
      <Button size="small" title={title} onPress={() => setVisible(true)} />
      {children({ visible, close: () => setVisible(false) })}
    </>
  );
}

/**
 * Back, the backdrop, the corner button and both answers all lead to close, so each way out ends
 * in the same state.
 */
function Offer({ visible, close }: Opened) {
  return (
    <PromptModal
      visible={visible}
      name="Out of likes"
      onBack={close}
      onBackdropPress={close}
      backdrop={{ dim: 0.85 }}
      pops
      testID="offer"
    >
      <CloseButton inCorner onPress={close} />
      <PromptMessage
        icon="heart-dislike"
        title="Out of likes"
        body="There will be new ones tonight."
        testID="offer"
      />
      <ButtonRow style={styles.answers}>
        <Button variant="outline" icon="play" title="Watch" onPress={close} />
        <Button variant="gradient" title="100 💎" onPress={close} />
      </ButtonRow>
    </PromptModal>
  );
}

function FormSheet({ visible, close }: Opened) {
  const { colors } = useTheme();
  // Kept here and not reset by onClose, so a text that was typed but not sent is there again when
  // the sheet is reopened.
  const [text, setText] = useState('');
  const [isSending, setIsSending] = useState(false);
  // Acts out a request of 1.5 seconds. The flag, the text and the sheet are settled together in
  // the timer, so the field keeps its words while the sheet is busy and is empty the next time it
  // opens.
  const send = () => {
    setIsSending(true);
    setTimeout(() => {
      setIsSending(false);
      setText('');
      close();
    }, 1500);
  };
  // Send is judged by the trimmed text, so spaces or line breaks alone leave it disabled. The
  // sheet gets the busy flag as well as the button, since the sheet too can be closed.
  return (
    <Sheet
      visible={visible}
      title="Write to us"
      hasCloseButton
      busy={isSending}
      onClose={close}
      footer={<Button title="Send" disabled={!text.trim()} busy={isSending} onPress={send} />}
      testID="form"
    >
      <TextInput
        value={text}
        onChangeText={setText}
        multiline
        placeholder="What is on your mind?"
        placeholderTextColor={colors.placeholder}
        style={[styles.field, { borderColor: colors.border.dark, color: colors.text.primary }]}
      />
    </Sheet>
  );
}

/**
 * The index starts at 0, hence the + 1: the titles run from Letter 1 to Letter 20. They serve as
 * keys and as the value of the chosen letter, so they have to differ.
 */
const LETTERS = Array.from({ length: 20 }, (_, index) => `Letter ${index + 1}`);

function ListSheet({ visible, close }: Opened) {
  const [letter, setLetter] = useState<string | null>(null);
  const putAway = () => setLetter(null);
  // Null while no letter is chosen, and then there is nothing to lay over the list. Otherwise it
  // goes to the sheet as its overlay, so the list stays open beneath, and putting the letter away
  // returns to it.
  const detail = letter && (
    <PromptLayer onBackdropPress={putAway} testID="letter">
      <PromptMessage icon="mail" title={letter} body="The bees are well." testID="letter" />
      <ButtonRow style={styles.answers}>
        <Button variant="gradient" title="Put it away" onPress={putAway} />
      </ButtonRow>
    </PromptLayer>
  );
  // The letter must go as well as the sheet. ListSheet stays mounted after closing, so a letter
  // left in the state would lie over the list at the next opening.
  const closeAll = () => {
    putAway();
    close();
  };
  return (
    <Sheet visible={visible} title="Letters" onClose={closeAll} overlay={detail} testID="list">
      {LETTERS.map((title) => (
        <Button key={title} variant="quiet" title={title} onPress={() => setLetter(title)} />
      ))}
    </Sheet>
  );
}

const styles = StyleSheet.create({
  answers: { marginTop: SPACING.xl },
  field: {
    ...TYPOGRAPHY.lead,
    minHeight: 140,
    padding: SPACING.md,
    borderWidth: 1,
    borderRadius: BORDER_RADIUS.md,
    textAlignVertical: 'top',
  },
});
