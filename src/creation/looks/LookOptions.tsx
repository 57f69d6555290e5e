/*
 * Decides what stands in the place of the looks: a loading notice, a load error, an empty notice,
 * or the looks as a grid or a carousel. The order of the checks matters, because a pool that is
 * still loading or failed to load is usually empty too and would otherwise read as a draft without
 * looks.
 */
import { useWindowDimensions } from 'react-native';

import { useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';
import { ErrorNotice, LoadingNotice, Notice } from '@/ui/Notice';

import { LookCarousel } from './LookCarousel';
import { LookGrid } from './LookGrid';
import type { LookPicker } from './LookPicker';
import { RerollControl } from './RerollControl';

interface LookOptionsProps {
  picker: LookPicker;
  isWide: boolean;
  testID: string;
}

export function LookOptions({ picker, isWide, testID }: LookOptionsProps) {
  const { t } = useTranslation();
  const { width } = useWindowDimensions();
  const isLoading = useStore(picker, (state) => state.isLoading);
  const error = useStore(picker, (state) => state.loadError);
  const isEmpty = useStore(picker, (state) => state.pool.length === 0);

  if (isLoading) {
    const text = t('characterCreation.loadingImageOptions');
    return <LoadingNotice text={text} testID={`${testID}-loading`} />;
  }
  if (error) {
    const retry = {
      title: t('common.tryAgain'),
      pill: true,
      // The promise can be dropped, since loadImagePool turns its failures into loadError. It also
      // clears the old error first, so this notice gives way to the loading one.
      onPress: () => void picker.loadImagePool(),
      accessibilityLabel: 'Retry loading options',
      testID: `${testID}-pool-retry`,
    };
    return <ErrorNotice text={error} retry={retry} testID={`${testID}-pool-error`} />;
  }
  if (isEmpty) {
    // A narrow screen has its reroll control in LookFooter, which shows it whenever no look is
    // selected.
    return (
      <Notice text={t('characterCreation.noImageOptions')} testID={`${testID}-empty`}>
        {isWide && <RerollControl picker={picker} isWide testID={testID} />}
      </Notice>
    );
  }
  if (isWide) return <LookGrid picker={picker} testID={testID} />;
  // It keeps its place in points, where a turned device has another page. So it opens anew.
  return <LookCarousel key={width} picker={picker} testID={testID} />;
}
