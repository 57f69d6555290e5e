import { logger } from '@/core/logger';
import { DiscoveryFeedbackEventEmitter } from '@/discovery/discoveryFeedbackEvents';
import { DISCOVERY_FLAGS } from '@/discovery/keys';
import { useTranslation } from '@/i18n/translator';
import { keyValueStore } from '@/platform/keyValueStore';
import { toastHost } from '@/ui/toastHost';

import { useDeveloperSettings } from '../DeveloperSettingsProvider';
import { PressableRow, RowLabel, Section, SettingRow } from '../settings/rows';

async function resetDiscoveryFeedbackFlags(): Promise<void> {
  try {
    await keyValueStore.removeMany(Object.values(DISCOVERY_FLAGS));
    DiscoveryFeedbackEventEmitter.emitReset();
    toastHost.show({
      type: 'success',
      text1: 'Discovery feedback flags cleared',
      text2: 'Swipe counter reset; modal can fire again',
    });
  } catch (error) {
    logger.error('Failed to clear discovery feedback flags:', error);
    toastHost.show({ type: 'error', text1: 'Failed to clear flags' });
  }
}

export function DeveloperSection() {
  const { t } = useTranslation();
  const { developerModeEnabled, settings, updateSettings } = useDeveloperSettings();
  if (!developerModeEnabled) return null;

  return (
    <Section title={t('settings.developer')}>
      <SettingRow
        label="Enable AI Suggest Reply"
        description="Shows a sparkle button to get AI-generated reply suggestions"
        value={settings.suggestReplyEnabled}
        onValueChange={(suggestReplyEnabled) => void updateSettings({ suggestReplyEnabled })}
        testID="settings-ai-suggest-switch"
      />
      <PressableRow
        onPress={() => void resetDiscoveryFeedbackFlags()}
        accessibilityLabel="Reset discovery feedback flags"
        testID="settings-dev-reset-discovery-feedback"
      >
        <RowLabel
          label="Reset discovery feedback flags"
          description="Clears `discovery_feedback_shown` + `explore_tab_visited` so the post-N-left-swipes modal can be retriggered"
        />
      </PressableRow>
    </Section>
  );
}
