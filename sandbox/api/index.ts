import type { Endpoints } from '../http/endpoints';

import { ads } from './ads';
import { auth } from './auth';
import { banners } from './banners';
import { characters } from './characters';
import { chat } from './chat';
import { chatFiles } from './chatFiles';
import { chatMedia } from './chatMedia';
import { chatPushes } from './chatPushes';
import { chatUploads } from './chatUploads';
import { checkIn } from './checkIn';
import { creators } from './creators';
import { dates } from './dates';
import { drafts } from './drafts';
import { draftWork } from './draftWork';
import { energy } from './energy';
import { features } from './features';
import { feedback } from './feedback';
import { gallery } from './gallery';
import { health } from './health';
import { i18n } from './i18n';
import { images } from './images';
import { legal } from './legal';
import { matches } from './matches';
import { notifications } from './notifications';
import { onboarding } from './onboarding';
import { personas } from './personas';
import { push } from './push';
import { reports } from './reports';
import { stamina } from './stamina';
import { swipes } from './swipes';
import { users } from './users';
import { wallet } from './wallet';

/** Every group of endpoints. A new one is a file beside these and a line here. */
export const endpoints: Endpoints[] = [
  health,
  i18n,
  auth,
  users,
  onboarding,
  personas,
  wallet,
  banners,
  checkIn,
  features,
  ads,
  energy,
  stamina,
  characters,
  swipes,
  gallery,
  images,
  legal,
  matches,
  chat,
  chatMedia,
  chatUploads,
  chatFiles,
  chatPushes,
  dates,
  drafts,
  draftWork,
  creators,
  feedback,
  notifications,
  push,
  reports,
];
