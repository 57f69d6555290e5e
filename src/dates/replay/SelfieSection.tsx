import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ImageViewerModal, type ViewerImage } from '@/ui/ImageViewerModal';
import { SPACING } from '@/ui/scales';
import { InsufficientGemsModal } from '@/wallet/InsufficientGemsModal';
import { openGemOffers } from '@/wallet/openGemOffers';

import { PAGE } from '../reader/page';
import { ExistingSelfieModal, SelfiePromptModal } from '../SelfiePromptModal';
import { TakeDateSelfieButton } from '../selfies/TakeDateSelfieButton';
import type { DateSelfieFlow } from '../selfies/useDateSelfie';
import type { DateSelfie } from '../types';

import { SelfieGallery } from './SelfieGallery';

interface SelfieSectionProps {
  selfie: DateSelfieFlow;
  /** A character who has left poses for no more. */
  isBroken: boolean;
}

const asPhoto = ({ message_id, image_url: url, status }: DateSelfie): ViewerImage | [] =>
  url && status === 'ready'
    ? {
        image_id: String(message_id),
        url,
        image_type: 'chat',
        is_unlocked: true,
        requires_gem_unlock: false,
        gem_cost: null,
        unlock_level: null,
      }
    : [];

/** The selfies of the date, and the way to one more. */
export function SelfieSection({ selfie, isBroken }: SelfieSectionProps) {
  const { selfies, prompt, closePrompt, createDateSelfie } = selfie;
  const photos = useMemo(() => selfies.flatMap(asPhoto), [selfies]);
  const [viewer, setViewer] = useState({ visible: false, initialIndex: 0 });
  const view = (initialIndex: number) => setViewer({ visible: true, initialIndex });

  return (
    <>
      <View style={[PAGE, styles.section]}>
        {!isBroken && (
          <TakeDateSelfieButton
            onPress={selfie.handleDateSelfiePress}
            isFree={selfie.isFree}
            loading={selfie.isUploading}
            testID="date-replay-selfie-button"
          />
        )}
        <SelfieGallery
          photos={photos}
          hasSelfies={selfies.length > 0}
          isLoading={selfie.isLoadingSelfies}
          onOpen={view}
        />
      </View>
      <SelfiePromptModal
        visible={prompt === 'source'}
        isDateSelfie
        onTakeSelfie={() => createDateSelfie('camera')}
        onConfirm={() => createDateSelfie('library')}
        onCancel={closePrompt}
      />
      <ExistingSelfieModal
        visible={prompt === 'existing'}
        costLabel={selfie.costLabel}
        onView={() => {
          closePrompt();
          if (photos.length > 0) view(0);
        }}
        onCreateNew={() => createDateSelfie('library')}
        onCancel={closePrompt}
      />
      <InsufficientGemsModal
        visible={prompt === 'gems'}
        {...selfie.shortfall}
        onCancel={closePrompt}
        onGoToStore={() => {
          closePrompt();
          openGemOffers();
        }}
        testID="date-replay-insufficient-gems-modal"
      />
      <ImageViewerModal
        {...viewer}
        images={photos}
        onClose={() => setViewer({ ...viewer, visible: false })}
      />
    </>
  );
}

const styles = StyleSheet.create({
  section: { gap: SPACING.lg, paddingBottom: SPACING.xl },
});
