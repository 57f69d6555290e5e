/*
 * Opens the Store tab and asks it to scroll to `gems`.
 */
import { navigationService } from '@/core/navigation';

export const openGemOffers = () =>
  navigationService.navigate('MainTabs', { screen: 'Store', params: { scrollTo: 'gems' } });
