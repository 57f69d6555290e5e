/*
 * Shows one character in a sheet whose single button follows the state of the courtship, and swaps
 * the sheet for the match modal once a match comes about. The character arrives whole in the route
 * params; useCourtship supplies the check, the match id and the action behind the match button.
 * Both ways into the chat, from the modal and from the sheet, run through goToChat.
 */
import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { StyleSheet } from 'react-native';

import { navigationService } from '@/core/navigation';
import type { ChatDetailParams, RootStackParamList } from '@/core/navigation.types';
import { useUndisturbed } from '@/core/undisturbed';
import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { COLORS } from '@/ui/colors';

import { DetailSheet } from './detail/DetailSheet';
import { useCourtship } from './detail/useCourtship';
import { MatchModal } from './MatchModal';

type Props = NativeStackScreenProps<RootStackParamList, 'CharacterDetail'>;

export function CharacterDetailScreen(props: Props) {
  // The key remounts Detail when the route is given another character, so no hook state of the
  // last one carries over.
  return <Detail key={props.route.params.character.character_id} {...props} />;
}

function Detail({ navigation, route }: Props) {
  const { character } = route.params;
  const { character_id: characterId, name, images, avatars } = character;
  // The first image wins, then the first avatar. With neither, photo is undefined, which the
  // modal, the sheet and the chat params all receive as it is.
  const photo = images?.[0]?.image_url ?? avatars?.[0];
  const { t } = useTranslation();
  const handleKeepExploring = () => navigation.goBack();
  // The detail goes back first and the chat opens after, so leaving the chat does not lead to this
  // sheet again.
  const goToChat = (chat: ChatDetailParams) => {
    navigation.goBack();
    navigationService.navigateToChat(chat);
  };
  const { isChecking, matchId, matchResult, isBusy, handleMatch } = useCourtship(
    character,
    handleKeepExploring,
  );

  // This has to stay above the early return below: hooks must run in the same order on every
  // render, whether or not there is a match.
  useUndisturbed(!!matchResult?.match);

  if (matchResult?.match) {
    const { match } = matchResult;
    // The chat params come from the match itself here. A null avatar_url becomes undefined, the
    // form in which goToChat takes a missing avatar.
    const handleChatNow = () =>
      goToChat({
        matchId: match.match_id,
        characterId: match.character_id,
        characterName: match.character_name,
        characterAvatar: match.avatar_url ?? undefined,
      });
    return (
      <MatchModal
        matchData={matchResult}
        characterImageUrl={photo}
        onChatNow={handleChatNow}
        onKeepSwiping={handleKeepExploring}
      />
    );
  }

  // Used by the chat button alone, which is drawn only when matchId is set. While the check runs
  // the busy button comes first, so a match cannot be asked for before the answer is known.
  const handleChat = () =>
    goToChat({
      matchId,
      characterId,
      characterName: name,
      characterAvatar: photo,
    });

  return (
    <DetailSheet character={character} photo={photo} onClose={handleKeepExploring}>
      {isChecking ? (
        <Button
          title=""
          busy
          style={styles.button}
          accessibilityLabel="Checking match status"
          testID="character-detail-loading"
        />
      ) : matchId ? (
        <Button
          title={t('character.chatButton')}
          onPress={handleChat}
          style={styles.button}
          accessibilityLabel={`Chat with ${name}`}
          accessibilityHint="Opens chat conversation"
          testID="character-detail-chat-button"
        />
      ) : (
        <Button
          title={t('character.matchButton')}
          busy={isBusy}
          onPress={handleMatch}
          style={styles.button}
          accessibilityLabel={`Match with ${name}`}
          accessibilityHint="Shows interest and starts potential conversation"
          testID="character-detail-match-button"
        />
      )}
    </DetailSheet>
  );
}

const styles = StyleSheet.create({
  button: { minHeight: 52, backgroundColor: COLORS.accent },
});
