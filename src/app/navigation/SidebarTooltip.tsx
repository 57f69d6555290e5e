import type { ReactElement } from 'react';

interface SidebarTooltipProps {
  label: string;
  children: ReactElement;
}

/** Around a button of the side bar. A finger can't hover, so on a tablet the label never shows. */
export function SidebarTooltip({ children }: SidebarTooltipProps) {
  return children;
}
