import { useState } from 'react';

import { useTranslation } from '@/i18n/translator';

import { DEFAULT_TIMEZONE, timezoneLabel } from '../timezones';
import { TimezoneSheet } from '../TimezoneSheet';

import { Field, PickerButton } from './fields';

interface LocationFieldProps {
  timezone?: string;
  onChange: (timezone: string) => void;
}

export function LocationField({ timezone = DEFAULT_TIMEZONE, onChange }: LocationFieldProps) {
  const { t } = useTranslation();
  const [isOpen, setIsOpen] = useState(false);
  const location = timezoneLabel(timezone);

  return (
    <Field label={t('profile.fieldLocation')}>
      <PickerButton
        text={location}
        onPress={() => setIsOpen(true)}
        accessibilityLabel={t('profile.selectLocationLabel', { location })}
      />
      <TimezoneSheet
        visible={isOpen}
        timezone={timezone}
        onChange={onChange}
        onClose={() => setIsOpen(false)}
        title={t('profile.selectLocation')}
        closeLabel={t('profile.closeLocationPicker')}
        optionLabel={(label) => t('profile.selectLocationOption', { label })}
        testID="profile-edit-location"
      />
    </Field>
  );
}
