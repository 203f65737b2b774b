import { appInfo } from '@/platform/appInfo';

/** The application id of the second build variant in app.config.js. */
const USB_APPLICATION_ID = 'com.velmora.mobile.usb';

/** Links with this scheme open this build of the app. */
export const MOBILE_APP_SCHEME = appInfo.id === USB_APPLICATION_ID ? 'velmora-usb' : 'velmora-native';

export const MOBILE_OAUTH_REDIRECT = `${MOBILE_APP_SCHEME}://auth/callback`;
export const MOBILE_PASSWORD_RESET_REDIRECT = `${MOBILE_APP_SCHEME}://auth/reset-password`;
export const MOBILE_PAYMENT_REDIRECT = `${MOBILE_APP_SCHEME}://payment-success`;
