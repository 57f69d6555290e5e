import type { TraitScore } from './types';
import { explain, inEnglish } from './vibe/explain';
import { Tooltip } from './vibe/Tooltip';

interface Props {
  visible: boolean;
  traitKey?: string;
  trait?: TraitScore;
  onDismiss: () => void;
  testID?: string;
}

export function TraitTooltip({ visible, traitKey, trait, ...rest }: Props) {
  if (!visible || !traitKey || !trait) return null;
  return <Tooltip key={traitKey} {...explain(inEnglish, traitKey, trait)} {...rest} />;
}
