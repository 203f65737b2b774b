import { appInfo } from '@/platform/appInfo';

/** The second build variant, as app.config.js names it. */
const USB_APPLICATION_ID = 'com.velmora.mobile.usb';

/** The scheme of the links that open this very build. */
export const MOBILE_APP_SCHEME = appInfo.id === USB_APPLICATION_ID ? 'velmora-usb' : 'velmora-native';

export const MOBILE_OAUTH_REDIRECT = `${MOBILE_APP_SCHEME}://auth/callback`;
export const MOBILE_PASSWORD_RESET_REDIRECT = `${MOBILE_APP_SCHEME}://auth/reset-password`;
export const MOBILE_PAYMENT_REDIRECT = `${MOBILE_APP_SCHEME}://payment-success`;
