/*
 * Goes through every path without a signed-in customer; `openEveryPath` does the checks.
 */
import { journey } from './support/app';
import { openEveryPath } from './support/everyPath';

journey('opens every path for a guest, or asks them to sign in', {}, (app) => openEveryPath(app, { isGuest: true }));
