// Releases of the Android app, which updates itself.
import { createHash } from 'node:crypto';

import { both } from '../languages';
import { routes } from '../router';
import { keep, scenario } from '../state';
import { Answer, refuse } from '../wire';

const release = keep(() => ({ kind: 'none' as Kind }));

const KINDS = ['none', 'optional', 'mandatory', 'damaged'] as const;
type Kind = (typeof KINDS)[number];

/** A release that is newer than the customer's app: `{"kind": "optional"}`, "mandatory", "damaged", or "none" */
scenario('app-release', ({ kind }) => {
  release.kind = KINDS.find((known) => known === kind) ?? refuse(400, 400, `kind is one of ${KINDS.join(', ')}`);
});

/** Has the size of an app, but can't be installed. */
const PACKAGE = Buffer.alloc(3_000_000, 'An app for practice. ');

export const appReleaseRoutes = routes({
  'GET /public/app-releases/android/latest': ({ query }) => {
    if (release.kind === 'none') return null;
    const versionCode = Number(query.get('currentVersionCode')) + 1;
    const fileName = `velmora-${versionCode}.apk`;
    return {
      packageName: 'com.velmora.mobile',
      versionName: `1.${versionCode}.0`,
      versionCode,
      minimumSupportedVersionCode: release.kind === 'mandatory' ? versionCode : 1,
      fileName,
      downloadUrl: `/downloads/${fileName}`,
      fileSize: PACKAGE.length,
      sha256: createHash('sha256').update(PACKAGE).digest('hex'),
      releaseNotes: both(
        'Compare the routes of your shipment side by side.\nPhotos in the warehouse open faster.',
        '可并排比较发货线路。\n仓库照片打开更快。',
      ),
      publishedAt: '2026-12-20T08:00:00Z',
    };
  },

  /** A damaged file has the right size, but other contents. */
  'GET /downloads/:file': () => {
    if (release.kind === 'none') return refuse(404, 404, 'No such file');
    const bytes = release.kind === 'damaged' ? Buffer.alloc(PACKAGE.length, 'Damaged on the way. ') : PACKAGE;
    return new Answer(200, bytes, { 'Content-Type': 'application/vnd.android.package-archive' });
  },
});
