const { withAppBuildGradle } = require('expo/config-plugins');

const RULES = "apply from: '../../plugins/release.gradle'";

/** The template signs releases with a key that everybody has, and gives each the same version code. */
module.exports = (config) =>
  withAppBuildGradle(config, (project) => {
    const { contents } = project.modResults;
    if (!contents.includes(RULES)) project.modResults.contents = `${contents.trimEnd()}\n\n${RULES}\n`;
    return project;
  });
