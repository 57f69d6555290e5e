import { registerRootComponent } from 'expo';
import { enableScreens } from 'react-native-screens';

import { NotificationService } from '@/notifications/NotificationService';
import { initBoldText } from '@/ui/boldText';

import { App } from './App';
import { connectServices } from './services';

// Phones do it unasked. In a browser the Tab key would wander through screens that nobody sees.
enableScreens();
connectServices();
initBoldText();
NotificationService.setBackgroundMessageHandler();
registerRootComponent(App);
