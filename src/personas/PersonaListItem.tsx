/*
 * Draws one persona as a row in a list, with a switch button beside the name, a short bio, its
 * gender and sign, and buttons to edit and delete. It keeps no state and reports each action to
 * the parent with the whole persona. Deleting goes through a question first, and a persona without
 * a gender or bio carries a warning.
 */
import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { showChoice } from '@/ui/alerts';
import { Avatar } from '@/ui/Avatar';
import { Button } from '@/ui/Button';
import { COLORS } from '@/ui/colors';
import { Text } from '@/ui/Text';
import { LightTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { cardStyles } from './persona/cardStyles';
import { genderSymbol, signSymbol } from './persona/choices';
import type { Persona } from './types';

/**
 * Being active or default is not known here, so the item offers the same three actions for every
 * persona it is given.
 */
interface Props {
  persona: Persona;
  onSwitch: (persona: Persona) => void;
  onEdit: (persona: Persona) => void;
  onDelete: (persona: Persona) => void;
}

export function PersonaListItem({ persona, onSwitch, onEdit, onDelete }: Props) {
  const { t } = useTranslation();
  const { name, bio, gender, zodiac_sign: sign } = persona;

  // The answer is the value of the chosen option: true for Delete, false for Cancel. Only a truthy
  // answer reaches onDelete, and the parent does the actual deleting.
  const askToDelete = async () => {
    const question = t('persona.deletePersonaConfirm', { name });
    const isSure = await showChoice(t('persona.deletePersona'), question, [
      { label: t('common.cancel'), value: false, style: 'cancel' },
      { label: t('common.delete'), value: true, style: 'destructive' },
    ]);
    if (isSure) onDelete(persona);
  };

  // One warning covers both fields: it appears if the gender, the bio or both are missing, and an
  // empty bio counts as missing, while a missing sign does not matter. The box for gender and sign
  // is drawn even when both are absent, because it takes up the free width and so keeps Edit and
  // Delete at the end of the line. The button labels include the name, so that a screen reader can
  // tell the rows apart.
  return (
    <LightTheme>
      <View style={cardStyles.card}>
        <View style={cardStyles.header}>
          <Avatar name={name} size={40} />
          <View style={styles.who}>
            <Text style={cardStyles.name}>{name}</Text>
            {!(gender && bio) && (
              <Text style={styles.warning}>⚠ {t('persona.profileIncomplete')}</Text>
            )}
          </View>
          <Button
            size="small"
            title={t('persona.switchTo')}
            onPress={() => onSwitch(persona)}
            accessibilityLabel={t('persona.switchToLabel', { name })}
            accessibilityHint={t('persona.switchHint')}
          />
        </View>
        {!!bio && (
          <Text style={[cardStyles.note, styles.bio]} numberOfLines={2}>
            {bio}
          </Text>
        )}
        <View style={cardStyles.line}>
          <View style={[cardStyles.line, styles.attributes]}>
            {!!gender && <Text style={cardStyles.note}>{`${genderSymbol(gender)} ${gender}`}</Text>}
            {!!sign && <Text style={cardStyles.note}>{`${signSymbol(sign)} ${sign}`}</Text>}
          </View>
          <Button
            size="small"
            variant="quiet"
            title={`✎ ${t('persona.edit')}`}
            onPress={() => onEdit(persona)}
            accessibilityLabel={t('persona.editLabel', { name })}
            accessibilityHint={t('persona.editHint')}
          />
          <Button
            size="small"
            title={`🗑 ${t('common.delete')}`}
            onPress={() => void askToDelete()}
            style={styles.delete}
            textStyle={styles.deleteText}
            accessibilityLabel={t('persona.deleteLabel', { name })}
            accessibilityHint={t('persona.deleteHint')}
          />
        </View>
      </View>
    </LightTheme>
  );
}

/**
 * The flexible box around the name pushes the switch button to the far end of the header. The two
 * delete styles are handed to the button separately, one for its surface and one for its text.
 */
const styles = StyleSheet.create({
  who: { flex: 1 },
  warning: { ...TYPOGRAPHY.caption, color: COLORS.text.warning },
  bio: { fontFamily: 'Fraunces-Italic' },
  attributes: { flex: 1 },
  delete: { backgroundColor: COLORS.background.error },
  deleteText: { color: COLORS.text.error },
});
