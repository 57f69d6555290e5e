import { registerRootComponent } from 'expo';

import { NotificationService } from '@/notifications/NotificationService';
import { initBoldText } from '@/ui/boldText';

import App from './App';
import { connectServices } from './services';

connectServices();
initBoldText();
NotificationService.setBackgroundMessageHandler();
registerRootComponent(App);
