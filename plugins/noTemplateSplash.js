const { AndroidConfig, withAndroidStyles } = require('expo/config-plugins');

/** The template opens every app with a drawing of its own. Without it, the app's background colour shows. */
module.exports = (config) =>
  withAndroidStyles(config, (project) => {
    const drawing = { parent: { name: 'Theme.App.SplashScreen', parent: 'AppTheme' }, name: 'android:windowBackground' };
    project.modResults = AndroidConfig.Styles.assignStylesValue(project.modResults, { ...drawing, add: false });
    return project;
  });
