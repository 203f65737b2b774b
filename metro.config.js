const { getDefaultConfig } = require('expo/metro-config');
const { backendAddressFault } = require('./scripts/backendAddress');
const { forwardToSandbox } = require('./scripts/forwardToSandbox');

const config = getDefaultConfig(__dirname);
const { getTransformOptions } = config.transformer;

// In a browser, the reader of barcodes is a WebAssembly file.
config.resolver.assetExts.push('wasm');

// Metro calls this once for each build, and tells what the build is for.
config.transformer.getTransformOptions = async (files, build, dependencies) => {
  const fault = backendAddressFault(process.env, build);
  if (fault) throw new Error(fault);
  const { transform, ...options } = await getTransformOptions(files, build, dependencies);
  // A file runs when something in it is first used. So the first screen doesn't wait for menus and sheets, for example.
  return { ...options, transform: { ...transform, inlineRequires: true } };
};

const sandbox = process.env.VELMORA_SANDBOX_PORT;
if (sandbox) {
  const forward = forwardToSandbox(Number(sandbox));
  config.server.enhanceMiddleware = (serveApp) => (request, response, next) =>
    forward(request, response, () => {
      // Expo would take the marketplace in "/search?platform=JD" for the system to build for.
      if (request.headers.accept?.startsWith('text/html')) request.url = request.url.split('?')[0];
      serveApp(request, response, next);
    });
}

module.exports = config;
