const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

/** Both of our languages run from left to right. A phone set to Arabic or Hebrew would mirror every screen. */
module.exports = (config) =>
  withAndroidManifest(config, (project) => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(project.modResults).$;
    application['android:supportsRtl'] = 'false';
    // a package may ask for the opposite
    const replaced = new Set((application['tools:replace'] ?? '').split(',').filter(Boolean)).add('android:supportsRtl');
    application['tools:replace'] = [...replaced].join(',');
    return project;
  });
