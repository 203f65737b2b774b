/*
 * Answers the app's requests with real ones to the backend. The app hands a response object to a
 * request, `start` puts the fetched answer into it, and the getters and readers pass on what it
 * holds. Headers and bodies are both awaited through the clock, so no timer of the app runs out
 * while they are on their way.
 */
import type { Clock } from '../clock';

/** Sends the app's requests to the sandbox, whatever the address of the backend is in the build. */
export function network(backend: string, clock: Clock) {
  class NativeResponse extends globalThis.expo.SharedObject {
    /**
     * An empty answer holds the place until `start` replaces it, so the getters work before that
     * too.
     */
    answer = new Response();

    get status() {
      return this.answer.status;
    }
    get statusText() {
      return this.answer.statusText;
    }
    get url() {
      return this.answer.url;
    }
    get _rawHeaders() {
      return [...this.answer.headers];
    }
    text() {
      return clock.awaitAnswer(this.answer.text());
    }
    arrayBuffer() {
      return clock.awaitAnswer(this.answer.arrayBuffer());
    }
    async startStreaming() {
      // The whole body comes as one piece, once it has arrived completely.
      return new Uint8Array(await this.arrayBuffer());
    }
  }

  class NativeRequest extends globalThis.expo.SharedObject {
    private readonly ending = new AbortController();

    constructor(private readonly response: NativeResponse) {
      super();
    }

    async start(address: string, options: RequestInit, body: Uint8Array<ArrayBuffer> | null) {
      const { pathname, search } = new URL(address);
      const { method, headers } = options;
      const request = { method, headers, body, signal: this.ending.signal };
      this.response.answer = await clock.awaitAnswer(fetch(backend + pathname + search, request));
    }

    cancel() {
      this.ending.abort();
    }
  }

  return {
    ExpoFetchModule: { NativeRequest, NativeResponse },
    ExpoNetwork: { getNetworkStateAsync: async () => ({ isConnected: true, isInternetReachable: true }) },
  };
}
