import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useTranslation } from '@/i18n/translator';
import { OVERLAY_COLORS } from '@/ui/colors';
import { Modal } from '@/ui/Modal';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { ModalToastLayer } from '@/ui/ToastLayer';

import { GhostedRadarChart } from '../GhostedRadarChart';
import { RadarChart } from '../RadarChart';
import { isCalculating, type TraitScores } from '../traits';
import type { DatingPersonaState, TraitKey } from '../types';

import { explain } from './explain';
import { TraitCard } from './TraitCard';

interface Props {
  visible: boolean;
  onClose: () => void;
  traits: DatingPersonaState['traits'];
  traitsV2?: TraitScores;
}

const SIZE = 320;
const WIDTH_WITH_LABELS = 372;

export function RadarModal({ visible, onClose, traits, traitsV2 = {} }: Props) {
  const { t } = useTranslation();
  const { width } = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const [selected, setSelected] = useState<TraitKey | null>(null);
  const score = selected && traitsV2[selected];

  const toggle = (key: TraitKey) => setSelected(key === selected ? null : key);
  const close = () => {
    setSelected(null);
    onClose();
  };

  return (
    <Modal
      visible={visible}
      animationType="fade"
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={close}
      aria-label="Radar chart"
    >
      <View style={styles.backdrop}>
        <Pressable
          style={[styles.close, { top: Math.max(40, insets.top) }]}
          onPress={close}
          accessibilityRole="button"
          accessibilityLabel="Close radar chart"
          testID="radar-modal-close-button"
        >
          <Ionicons name="close" size={28} color={OVERLAY_COLORS.text} />
        </Pressable>
        <View
          style={[styles.chart, { transform: [{ scale: Math.min(1, width / WIDTH_WITH_LABELS) }] }]}
        >
          {isCalculating(traitsV2) ? (
            <GhostedRadarChart
              traits={traitsV2}
              size={SIZE}
              onTraitPress={toggle}
              disableInternalTooltip
            />
          ) : (
            <RadarChart
              traits={traits}
              size={SIZE}
              onTraitPress={toggle}
              highlightedTrait={selected}
            />
          )}
        </View>
        {/* Android would flatten a view without a look of its own, and tell nobody of the card. */}
        <View style={styles.cardPlace} collapsable={false} accessibilityLiveRegion="polite">
          {score && <TraitCard {...explain(t, selected, score)} style={styles.card} />}
        </View>
      </View>
      <ModalToastLayer isOpen={visible} />
    </Modal>
  );
}

const styles = StyleSheet.create({
  backdrop: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING.xl,
    backgroundColor: 'rgba(0, 0, 0, 0.95)',
  },
  close: {
    position: 'absolute',
    end: 20,
    zIndex: 1,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BORDER_RADIUS.round,
    backgroundColor: 'rgba(255, 255, 255, 0.12)',
  },
  chart: { paddingVertical: SPACING.xxl },
  // Kept free, so that the chart doesn't jump from under the finger when the card comes.
  cardPlace: { width: '90%', minWidth: 280, maxWidth: 320, minHeight: 124 },
  card: { minHeight: 80 },
});
