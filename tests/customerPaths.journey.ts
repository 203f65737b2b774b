/*
 * Signs in as a demo customer and hands the app to openEveryPath.
 */
import { journey } from './support/app';
import { openEveryPath } from './support/everyPath';

journey('opens every path for a customer', { customer: { id: '1', name: 'Demo Customer' } }, (app) => openEveryPath(app));
