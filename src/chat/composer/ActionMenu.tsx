/*
 * Draws the plus button of the message bar and the card of actions that it opens. A press measures
 * where the button stands and opens the sheet. An entry then either runs its action through the
 * sheet's choose, or hands over to a further modal, which MenuModals shows from the state kept
 * here. Paid actions compare cost and balance first, while the date entry decides from the date
 * status which callback to call.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { memo, useRef, useState } from 'react';
import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';

import { ModalId } from '@/core/modalIds';
import type { DateBlockReason, DateStatus } from '@/dates/types';
import { useTranslation } from '@/i18n/translator';
import { isLayoutRTL } from '@/ui/layoutDirection';
import { PromptModal } from '@/ui/PromptModal';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';

import { AttentionBubble, AttentionHalo } from './Attention';
import { barStyles } from './barStyles';
import { DateEntry } from './DateEntry';
import { MenuEntry } from './MenuEntry';
import { MenuModals, type MenuModal } from './MenuModals';
import { useMenuSheet } from './useMenuSheet';

export interface ActionMenuProps {
  onSendImage: () => void;
  onRequestDate: (preference?: string) => void;
  /** Null while it loads. */
  dateStatus: DateStatus | null;
  /**
   * While true, the date entry is given no status and shows its spinner, whatever dateStatus
   * holds.
   */
  isRequestLoading: boolean;
  isDisabled: boolean;
  onNavigateToStore: (isForDate: boolean) => void;
  onShowBlockedToast: (reason: DateBlockReason) => void;
  photoGemCost?: number;
  /** Without it nobody is stopped. */
  gemBalance?: number;
  onSuggestReply?: () => void;
  /**
   * Leaves the entry in the menu but without a press handler, so it is drawn inert.
   * enableSuggestReply decides whether the entry is there at all.
   */
  isSuggestDisabled?: boolean;
  enableSuggestReply?: boolean;
  /**
   * The selfie entry appears just when this is given.
   */
  onCoupleSelfie?: () => void;
  coupleSelfieGemCost?: number;
  /** The hint floats above the bar. It stays wanted while a busy bar hides it. */
  onHintChange?: (isWanted: boolean) => void;
}

/** The plus beside the field, and all that the user can do in a chat other than write. */
export const ActionMenu = memo(function ActionMenu(props: ActionMenuProps) {
  // A missing cost counts as free, and a missing balance as endless, so that the comparison in
  // paid never finds it too small.
  const { photoGemCost = 0, coupleSelfieGemCost = 0, gemBalance = Infinity } = props;
  const { isDisabled, onCoupleSelfie, onSuggestReply } = props;
  const { t } = useTranslation();
  const { colors } = useTheme();
  const sheet = useMenuSheet(props.onHintChange);
  const { button, start, measure } = useButtonEdge();
  const [modal, setModal] = useState<MenuModal | null>(null);

  // The sheet is told the id of the modal that follows, and the state then makes MenuModals show
  // it. The three shortages share one id, though each has its own modal there.
  const handOver = (next: MenuModal) => {
    sheet.handOver(next === 'preference' ? ModalId.DatePreference : ModalId.InsufficientGems);
    setModal(next);
  };
  // Builds the press handler for an action with a price. At a cost of 50, a balance of 30 leads to
  // the modal about missing gems, while 50 is just enough and runs the action. A cost of 0 passes
  // with an empty balance too.
  const paid = (what: MenuModal, cost: number, action: () => void) => () =>
    cost > 0 && gemBalance < cost ? handOver(what) : sheet.choose(action);

  return (
    <View ref={button} collapsable={false}>
      {sheet.showsHint && !isDisabled && (
        <>
          <AttentionHalo color={colors.primary} />
          <AttentionBubble color={colors.primary} />
        </>
      )}
      <Pressable
        style={({ pressed }) => [barStyles.button, (pressed || isDisabled) && barStyles.dimmed]}
        hitSlop={SPACING.sm}
        disabled={isDisabled}
        onPress={() => {
          // Measured at each press, since the button may have moved since the last one, for
          // example when the window was resized.
          measure();
          sheet.open();
        }}
        accessibilityRole="button"
        accessibilityLabel="More actions"
        testID="action-menu-button"
      >
        <Ionicons name="add" size={24} color={isDisabled ? colors.text.tertiary : colors.primary} />
      </Pressable>
      <PromptModal
        {...sheet.window}
        name="More actions"
        backdrop={{ dim: 0.3, label: 'Close menu' }}
        cardStyle={[styles.card, { start }]}
        testID="action-menu"
      >
        <MenuEntry
          isFirst
          icon="image-outline"
          text={
            photoGemCost > 0
              ? t('chat.sendImageWithCost', { cost: photoGemCost })
              : t('chat.sendImage')
          }
          label={priced('Send Image', photoGemCost)}
          onPress={paid('photo', photoGemCost, props.onSendImage)}
        />
        {onCoupleSelfie && (
          <MenuEntry
            icon="camera"
            text={
              coupleSelfieGemCost > 0
                ? t('chat.coupleSelfieWithCost', { cost: coupleSelfieGemCost })
                : t('selfie.coupleSelfie')
            }
            label={priced('Couple Selfie', coupleSelfieGemCost)}
            onPress={paid('selfie', coupleSelfieGemCost, onCoupleSelfie)}
          />
        )}
        {props.enableSuggestReply && (
          <MenuEntry
            icon="sparkles"
            text={t('chat.suggestReply')}
            label="Suggest Reply"
            onPress={props.isSuggestDisabled ? undefined : () => sheet.choose(onSuggestReply)}
          />
        )}
        <DateEntry
          status={props.isRequestLoading ? null : props.dateStatus}
          onRequest={() => handOver('preference')}
          onShortOfGems={() => handOver('date')}
          onBlocked={(reason) => sheet.choose(() => props.onShowBlockedToast(reason))}
        />
      </PromptModal>
      <MenuModals {...props} wanted={modal} onClose={() => setModal(null)} />
    </View>
  );
});

/**
 * What a screen reader says: "Send Image for 20 gems" at a cost of 20, and plain "Send Image" at
 * 0.
 */
const priced = (label: string, cost: number) => (cost > 0 ? `${label} for ${cost} gems` : label);

/** Beside the chat list the button is far from the screen's edge, and the card belongs above it. */
function useButtonEdge() {
  // Goes on the View around the button. That View is marked as not collapsable, because Android
  // may otherwise drop a plain wrapper and leave nothing to measure.
  const button = useRef<View>(null);
  const window = useWindowDimensions();
  const [start, setStart] = useState<number>(SPACING.lg);
  // The style wants the distance from the side where reading starts. In a window 1000 wide, a
  // button 36 wide at x = 300 gives 300 from left to right, and 1000 - 300 - 36 = 664 from right
  // to left. SPACING.lg is the least it can be. The answer comes in a callback, and until then the
  // card keeps its former place.
  const measure = () =>
    button.current?.measureInWindow((x, _y, width) =>
      setStart(Math.max(SPACING.lg, isLayoutRTL() ? window.width - x - width : x)),
    );
  return { button, start, measure };
}

/**
 * The card's start isn't here, as it comes from useButtonEdge. With both sides set and an
 * automatic width the card fills the space between them, up to 480.
 */
const styles = StyleSheet.create({
  card: {
    position: 'absolute',
    bottom: 116,
    end: SPACING.lg,
    width: 'auto',
    maxWidth: 480,
    alignItems: 'stretch',
    padding: 0,
    borderRadius: BORDER_RADIUS.md,
    boxShadow: '0 4px 16px rgba(0, 0, 0, 0.15)',
  },
});
