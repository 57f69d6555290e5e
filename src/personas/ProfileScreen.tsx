/*
 * Puts the profile page together: the active persona's card, the tab about its dating style and
 * personality, and the dialogs for editing a persona and for level progress. The data comes from
 * hooks for the account, the list and the dating state, and the screen itself remembers only
 * whether the level dialog is open. The list decides what the page shows, while the account may
 * arrive later, so the card is drawn without waiting for it.
 */
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useLayoutMode } from '@/core/useLayoutMode';
import { useTranslation } from '@/i18n/translator';
import { LoadErrorState } from '@/ui/LoadErrorState';
import { SPACING } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';
import { LevelProgressModal } from '@/wallet/LevelProgressModal';

import { ActivePersonaCard } from './ActivePersonaCard';
import { PersonaEditModal } from './PersonaEditModal';
import { NoPersonas } from './profile/NoPersonas';
import { usePersonaEditor } from './profile/usePersonaEditor';
import { useAccount, useDatingState, useMarkSeen, usePersonas } from './profile/useProfile';
import { VibeTab } from './VibeTab';

export function ProfileScreen() {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { isWide } = useLayoutMode();
  const { top, bottom } = useSafeAreaInsets();
  const navigation = useNavigation();
  const user = useAccount();
  const { personas, activeId, active, isFetching, isError, loadPersonas } = usePersonas();
  // The editor is given the same loadPersonas as the retry button, so it can have the list read
  // again.
  const editor = usePersonaEditor(loadPersonas);
  const dating = useDatingState(activeId);
  const [isLevelShown, setLevelShown] = useState(false);
  // Works from the active id, not from the persona found in the list, as does the dating state
  // above.
  useMarkSeen(activeId);

  const openSettings = () => navigation.navigate('Settings', { initialTab: 'profile' });

  // The order of the cases matters. The spinner comes first; then a list with entries wins over an
  // error, so a failed reload keeps the personas on screen; the error shows only when there are
  // none, and the offer to create one only when the list is empty without an error. The card's
  // level is null for a loaded account without one, unlike an account not yet there, while the
  // level dialog falls back to 1. Both dialogs sit outside the scroll view, so a change of case
  // does not unmount them.
  return (
    <>
      <ScrollView
        // The wide layout has neither a header above its tabs nor a bar below them.
        contentContainerStyle={[
          styles.page,
          isWide && [
            styles.wide,
            { paddingTop: top + SPACING.xl, paddingBottom: bottom + SPACING.xl },
          ],
        ]}
      >
        {isFetching ? (
          <ActivityIndicator color={colors.primary} style={styles.spinner} />
        ) : personas.length > 0 ? (
          <>
            {active && (
              <ActivePersonaCard
                persona={active}
                onEdit={editor.handleEditPersona}
                onSettingsPress={openSettings}
                onEditProfile={openSettings}
                globalLevel={user && (user.global_level ?? null)}
                xpProgress={user?.global_xp_progress}
                onLevelBadgePress={() => setLevelShown(true)}
              />
            )}
            <VibeTab {...dating} personaId={activeId} />
          </>
        ) : isError ? (
          <LoadErrorState
            message={t('profile.loadPersonasErrorMessage')}
            onRetry={() => void loadPersonas()}
            testID="profile-load-error"
          />
        ) : (
          <NoPersonas onCreate={editor.handleCreatePersona} />
        )}
      </ScrollView>
      <PersonaEditModal {...editor.dialog} />
      <LevelProgressModal
        visible={isLevelShown}
        onClose={() => setLevelShown(false)}
        level={user?.global_level ?? 1}
        progress={user?.global_xp_progress}
      />
    </>
  );
}

/**
 * The page grows to fill the scroll view even with little content, which gives the spinner the
 * height it needs to sit in the middle. On wide layouts the column stops at 600 and is centred.
 */
const styles = StyleSheet.create({
  spinner: { flex: 1 },
  page: {
    flexGrow: 1,
    gap: SPACING.xl,
    paddingVertical: SPACING.xl,
    paddingHorizontal: SPACING.lg,
  },
  wide: { width: '100%', maxWidth: 600, alignSelf: 'center' },
});
