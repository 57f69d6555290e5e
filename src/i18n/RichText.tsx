import type { ReactElement } from 'react';
import { Trans } from 'react-i18next';

import { useTranslation } from './translator';
import type { TagsOf, TextKey } from './translator.types';

interface Props<Key> {
  textKey: Key;
  /** What to draw each tagged part of the text with. */
  tags: Record<TagsOf<Key>, ReactElement>;
}

/** The content for a Text whose message has tagged parts, such as links. */
export function RichText<Key extends TextKey>({ textKey, tags }: Props<Key>) {
  useTranslation();
  return <Trans i18nKey={textKey} components={tags} />;
}
