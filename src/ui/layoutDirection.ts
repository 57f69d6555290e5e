import { Fragment } from 'react';
import { I18nManager } from 'react-native';

export const isLayoutRTL = (): boolean => I18nManager.isRTL;

/** Lays out what it holds in the app's direction. The phone does so by itself. */
export const DirectionRoot = Fragment;
