import { getApps } from '@react-native-firebase/app';

/** False in a build without Firebase's settings file: none of its services can be asked then. */
export const hasFirebase = () => getApps().length > 0;
