import { useEffect, useRef, useState } from 'react';

import { APIService } from '@/api/apiService';
import { extractErrorMessage } from '@/api/errorText';
import { useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';
import { useDeveloperSettings } from '@/personas/DeveloperSettingsProvider';
import { settings as buildSettings } from '@/platform/settings';
import { showTopToast } from '@/ui/showTopToast';

import { useChatContext } from '../detail/ChatContext';

const COOLDOWN_MS = 2000;

/** Lets the server write the user's next message into the draft. */
export function useSuggestion(isResting: boolean) {
  const { t } = useTranslation();
  const { match, typing, draft } = useChatContext();
  const { developerModeEnabled, settings } = useDeveloperSettings();
  const isEnabled = developerModeEnabled
    ? settings.suggestReplyEnabled
    : buildSettings.enableSuggestReply;
  const isTyping = useStore(typing, (state) => isEnabled && state.isTyping);
  const [phase, setPhase] = useState<'idle' | 'asking' | 'cooling'>('idle');
  const request = useRef<AbortController | null>(null);
  const isDisabled = isResting || isTyping || phase !== 'idle';

  useEffect(() => () => request.current?.abort(), []);
  useEffect(() => {
    if (phase !== 'cooling') return;
    const timer = setTimeout(() => setPhase('idle'), COOLDOWN_MS);
    return () => clearTimeout(timer);
  }, [phase]);

  async function handleSuggestReply() {
    if (isDisabled || request.current) return;
    request.current = new AbortController();
    const signal = AbortSignal.any([request.current.signal, APIService.sessionSignal]);
    setPhase('asking');
    try {
      const { suggestion } = await APIService.suggestReply(match.matchId, signal);
      if (!signal.aborted) draft.set({ text: suggestion });
    } catch (error) {
      if (!signal.aborted) {
        const text = extractErrorMessage(error, t('chat.failedToGenerateSuggestion'));
        showTopToast('error', t('chat.suggestionErrorTitle'), text);
      }
    }
    request.current = null;
    setPhase(signal.aborted ? 'idle' : 'cooling');
  }

  return {
    enableSuggestReply: isEnabled,
    isSuggestingReply: phase === 'asking',
    isSuggestDisabled: isDisabled,
    onSuggestReply: () => void handleSuggestReply(),
    abort: () => request.current?.abort(),
  };
}
