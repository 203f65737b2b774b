type SignInResult = {
  /** The customer's id. */
  sessionId: string;
  displayName: string;
  accessToken?: string;
};

export type AuthRepository = {
  signIn(credentials: { email: string; password: string }): Promise<SignInResult>;
  signOut(): Promise<void>;
  register(registration: { email: string; password: string; displayName: string }): Promise<{ email: string; status: 'created' }>;
  requestPasswordReset(request: { email: string }): Promise<{ status: 'sent' }>;
};

export type AdminHandoffSession = {
  customerId: string;
  displayName: string;
  accessToken: string;
  expiresAt: string;
};

/** Opens a customer's session from the one-time link that staff hand over. */
export type AdminHandoffRepository = { redeem(token: string): Promise<AdminHandoffSession> };
