module.exports = {
  presets: ['babel-preset-expo'],
  // Jest can't load code later by itself, as import('…') asks for it.
  env: { test: { plugins: ['@babel/plugin-transform-dynamic-import'] } },
};
