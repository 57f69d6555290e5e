import { createElement, type ReactNode } from 'react';
import { I18nManager, View } from 'react-native';

// React Native for the web leaves the layout direction out. Here the page has one, which lasts until
// the next start as on the phone.
const STORAGE_KEY = 'layout-direction';
const direction = localStorage.getItem(STORAGE_KEY) === 'rtl' ? 'rtl' : 'ltr';
const isRTL = direction === 'rtl';

Object.assign(I18nManager, {
  isRTL,
  getConstants: () => ({ isRTL }),
  forceRTL: (wanted: boolean) => localStorage.setItem(STORAGE_KEY, wanted ? 'rtl' : 'ltr'),
});

document.documentElement.dir = direction;

export const isLayoutRTL = (): boolean => isRTL;

export const DirectionRoot = ({ children }: { children?: ReactNode }) =>
  createElement(View, { ...{ dir: direction }, style: { flex: 1 } }, children);
