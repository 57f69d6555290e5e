/*
 * Draws one persona as a card with its name, status badge, bio, details and the buttons its status
 * allows. It holds no state: the two flags decide what is shown, and each button hands the whole
 * persona back to the parent through a callback. Deleting is the one action that asks first.
 */
import { StyleSheet, View } from 'react-native';

import { showConfirm } from '@/ui/alerts';
import { Avatar } from '@/ui/Avatar';
import { Button } from '@/ui/Button';
import { COLORS } from '@/ui/colors';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { LightTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { cardStyles } from './persona/cardStyles';
import type { Persona } from './types';

/**
 * The two flags are independent: a persona can be active, default, both or neither, and the
 * buttons depend on the combination.
 */
interface Props {
  persona: Persona;
  isActive: boolean;
  isDefault: boolean;
  onActivate: (persona: Persona) => void;
  onEdit: (persona: Persona) => void;
  onDelete: (persona: Persona) => void;
  onMakeDefault: (persona: Persona) => void;
}

export function PersonaCard(props: Props) {
  const { persona, isActive, isDefault, onActivate, onEdit, onDelete, onMakeDefault } = props;
  const { name, bio, gender, zodiac_sign } = persona;
  // Missing parts are filtered out before joining: 'female' and 'leo' give 'female • leo', a sign
  // alone gives '• leo', and neither gives an empty string, which hides the line.
  const details = [gender, zodiac_sign && `• ${zodiac_sign}`].filter(Boolean).join(' ');
  // Only a persona that is neither active nor default can be deleted or made the default, so the
  // persona in use and the fallback have no Delete button here.
  const isSpare = !isActive && !isDefault;

  const askToDelete = async () => {
    // The callback waits for the answer and runs only when the user agrees; otherwise nothing
    // happens.
    if (await showConfirm('Delete Persona', `Delete "${name}"?`, 'Delete')) onDelete(persona);
  };

  // The badge of an active persona reads ACTIVE even if it is also the default. Bio and details
  // are turned into booleans first, because a bare empty string inside a View is an error in React
  // Native. The labels carry the persona's name, since several cards on a screen would otherwise
  // have buttons that sound the same.
  return (
    <LightTheme>
      <View style={[cardStyles.card, isActive && styles.active]}>
        <View style={cardStyles.header}>
          <Avatar name={name} size={48} />
          <Text style={cardStyles.name}>{name}</Text>
          {!isSpare && <Text style={styles.badge}>{isActive ? 'ACTIVE' : 'DEFAULT'}</Text>}
        </View>
        {!!bio && (
          <Text style={cardStyles.note} numberOfLines={2}>
            {bio}
          </Text>
        )}
        {!!details && <Text style={cardStyles.note}>{details}</Text>}
        <View style={cardStyles.line}>
          {!isActive && (
            <Button
              size="small"
              title="Switch To"
              onPress={() => onActivate(persona)}
              accessibilityLabel={`Switch to ${name} persona`}
              accessibilityHint="Makes this your active persona"
            />
          )}
          <Button
            size="small"
            variant="outline"
            title="Edit"
            onPress={() => onEdit(persona)}
            accessibilityLabel={`Edit ${name} persona`}
            accessibilityHint="Opens editor to modify this persona"
          />
          {isSpare && (
            <>
              <Button
                size="small"
                title="Set Default"
                onPress={() => onMakeDefault(persona)}
                accessibilityLabel={`Set ${name} as default persona`}
                accessibilityHint="Makes this your default persona for new chats"
              />
              <Button
                size="small"
                variant="danger"
                title="Delete"
                onPress={() => void askToDelete()}
                accessibilityLabel={`Delete ${name} persona`}
                accessibilityHint="Permanently removes this persona"
              />
            </>
          )}
        </View>
      </View>
    </LightTheme>
  );
}

/**
 * The active style comes after the card's own style in the array, so its border and background
 * colours win.
 */
const styles = StyleSheet.create({
  active: { borderColor: COLORS.primary, backgroundColor: COLORS.background.light },
  badge: {
    ...TYPOGRAPHY.caption,
    paddingHorizontal: SPACING.sm,
    borderRadius: BORDER_RADIUS.sm,
    color: COLORS.white,
    backgroundColor: COLORS.primary,
  },
});
