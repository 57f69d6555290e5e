/*
 * Shows the translated exit label behind a left arrow as a header link, and hands the press to
 * `onExit` without calling the server itself.
 */
import { useTranslation } from '@/i18n/translator';

import { HeaderLink } from './HeaderLink';

interface ExitWizardButtonProps {
  onExit: () => void;
  disabled?: boolean;
  testID?: string;
}

/** Asks nothing: the server keeps the draft. */
export function ExitWizardButton({
  onExit,
  disabled,
  testID = 'exit-wizard-button',
}: ExitWizardButtonProps) {
  const { t } = useTranslation();
  return (
    <HeaderLink
      title={`← ${t('characterCreation.exit')}`}
      onPress={onExit}
      disabled={disabled}
      accessibilityLabel="Exit wizard (draft is preserved)"
      testID={testID}
    />
  );
}
