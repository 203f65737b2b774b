/*
 * Runs the customer's sign-in as separate HTTP requests below `/client/auth`. Steps of a running
 * flow go through `askFlow`, which puts the flow's id into the path, and then through `ask` like
 * the rest. There a reader from `authFlowWire` checks the answer, and whatever the client or the
 * reader throws becomes an `AuthFlowError`. Nothing is remembered between calls, so the caller
 * keeps the flow's id and passes it to the next step.
 */
import type { HttpClient } from '@/backend/client/http';
import { toAuthFlowError } from '@/backend/repositories/authFlowError';
import {
  captcha,
  captchaProof,
  configuration,
  flow,
  flowSegment,
  invitationBinding,
  oauthStart,
  otpChallenge,
  passwordReset,
  reportReceipt,
  resetRequested,
  session,
} from '@/backend/repositories/authFlowWire';
import type { AuthFlowRepository } from '@/core/contracts/authFlow';

type Options = { passwordResetRedirectUri?: string };

/** Signs customers in and registers them, step by step. Every failure is an `AuthFlowError`. */
export function createAuthFlowRepository(
  client: Pick<HttpClient, 'requestDetail'>,
  { passwordResetRedirectUri }: Options = {},
): AuthFlowRepository {
  // The body decides the method: with one it is a POST, without one a GET. `read` runs inside the
  // `try`, so a malformed answer is reported in the same way as a failed request.
  async function ask<T>(path: string, read: (answer: unknown) => T, body?: object, auth = false): Promise<T> {
    try {
      return read(await client.requestDetail(`/client/auth${path}`, { method: body ? 'POST' : 'GET', body, auth }));
    } catch (error) {
      throw toAuthFlowError(error);
    }
  }

  // `flowSegment` can throw before a request exists. Because this function is `async`, the caller
  // gets a rejected promise then, not a synchronous exception.
  const askFlow = async <T>(flowId: string, step: string, read: (answer: unknown) => T, body: object) =>
    ask(`/flows/${flowSegment(flowId)}/${step}`, read, body);

  return {
    configuration: () => ask('/flow-config', configuration),

    start: (request) => {
      const identifier = request.identifier.trim();
      return ask('/flows', flow, {
        ...request,
        identifier: request.channel === 'email' ? identifier.toLowerCase() : identifier,
      });
    },
    registerPassword: (flowId, password) => askFlow(flowId, 'registration', flow, { password }),
    signInWithPassword: (flowId, password) => askFlow(flowId, 'password', flow, { password }),

    createCaptcha: (flowId, purpose) => askFlow(flowId, 'captcha', captcha, { purpose }),
    verifyCaptcha: (flowId, answer) => askFlow(flowId, 'captcha/verify', captchaProof, answer),
    reportCaptcha: (flowId, report) => askFlow(flowId, 'captcha/report', reportReceipt, report),

    sendOtp: (flowId, request) => askFlow(flowId, 'otp', otpChallenge, request),
    verifyOtp: (flowId, answer) => askFlow(flowId, 'otp/verify', flow, answer),

    startOAuth: (request) => ask('/oauth/start', oauthStart, request),
    completeOAuth: (completion) => ask('/oauth/complete', session, completion),

    // This step asks for `auth`, since the invitation is bound to a customer who has already
    // signed in.
    bindInvitation: (code) => ask('/invitations', invitationBinding, { code }, true),

    requestPasswordReset: (email) =>
      ask('/password-reset-requests', resetRequested, {
        email: email.trim().toLowerCase(),
        redirectUri: passwordResetRedirectUri || undefined,
      }),
    resetPassword: (token, newPassword) => ask('/password-resets', passwordReset, { token, newPassword }),
  };
}
