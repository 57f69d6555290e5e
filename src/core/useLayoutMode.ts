/*
 * Chooses the wide layout for a tablet whose window is wider than tall, and the mobile one
 * otherwise.
 */
import { useWindowDimensions } from 'react-native';

import { device } from '@/platform/device';

export type LayoutMode = 'wide' | 'mobile';

/**
 * Shared constants keep the result's identity stable between renders.
 */
const WIDE = { layoutMode: 'wide' as LayoutMode, isWide: true, isMobile: false };
const MOBILE = { layoutMode: 'mobile' as LayoutMode, isWide: false, isMobile: true };

export function useLayoutMode() {
  const { width, height } = useWindowDimensions();
  return device.isTablet && width > height ? WIDE : MOBILE;
}
