/*
 * Without a customer there is no session, so `isGuest` changes the expected pages.
 */
import { openEveryPage } from './everyPage';
import { phoneTest } from './phoneTest';

phoneTest('opens every page for a guest, or asks them to sign in', {}, (app) => openEveryPage(app, { isGuest: true }));
