module.exports = {
  presets: ['babel-preset-expo'],
  // Jest doesn't support `import('…')` by itself.
  env: { test: { plugins: ['@babel/plugin-transform-dynamic-import'] } },
};
