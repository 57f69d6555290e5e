import { I18nManager } from 'react-native';

export const isLayoutRTL = (): boolean => I18nManager.isRTL;
