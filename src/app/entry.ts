import { registerRootComponent } from 'expo';
import { enableScreens } from 'react-native-screens';

import { NotificationService } from '@/notifications/NotificationService';
import { initBoldText } from '@/ui/boldText';
// A module runs when something of it is first used. For these that is too late: one reads whether
// the player wants vibrations, the other gives a browser its layout direction.
import '@/ui/haptics';
import '@/ui/layoutDirection';

import { App } from './App';
import { prepareSignedInApp } from './navigation/signedInCode';
import { connectServices } from './services';
import { loadFonts } from './useFonts';

// First, so that they travel while the rest of the code runs.
void loadFonts();
void prepareSignedInApp();
// Phones do it unasked. In a browser the Tab key would wander through screens that nobody sees.
enableScreens();
connectServices();
initBoldText();
NotificationService.setBackgroundMessageHandler();
registerRootComponent(App);
