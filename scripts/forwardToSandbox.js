const http = require('node:http');

/**
 * Lets the development server answer requests to the backend, by asking the sandbox. So the app and its backend have the
 * same address, in a browser and on a phone.
 */
exports.forwardToSandbox = (port) => (request, response, next) => {
  if (!/^\/(client|public|__sandbox)\//.test(request.url)) return next();
  const { method, url: path, headers } = request;
  const asked = http.request({ host: '127.0.0.1', port, method, path, headers }, (answer) => {
    response.writeHead(answer.statusCode, answer.headers);
    answer.pipe(response);
    // The sandbox can end a connection in the middle of an answer, and so must this.
    answer.on('error', () => response.destroy());
  });
  asked.on('error', () => response.destroy());
  response.on('close', () => asked.destroy());
  request.pipe(asked);
};
