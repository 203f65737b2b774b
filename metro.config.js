const { getDefaultConfig } = require('expo/metro-config');
const { backendAddressFault } = require('./scripts/backendAddress');

const config = getDefaultConfig(__dirname);
const { getTransformOptions } = config.transformer;

// Metro asks this once a build, and says what it builds for.
config.transformer.getTransformOptions = (files, build, dependencies) => {
  const fault = backendAddressFault(process.env, build);
  if (fault) throw new Error(fault);
  return getTransformOptions(files, build, dependencies);
};

module.exports = config;
