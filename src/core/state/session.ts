import { createStore } from 'zustand/vanilla';
import { singleFlight } from '@/core/async/singleFlight';
import { readDate } from '@/core/rules/dates';
import { isCurrency, isFilled } from '@/core/rules/values';
import { backendNow } from '@/core/state/backendTime';
import { keepChosenPreferences, readChosenPreferences } from '@/core/state/chosenPreferences';
import { commitChange, hydrateStore, isUnread, retryUnreadStores } from '@/core/state/persistedStore';
import { createPersistenceCoordinator, type PersistenceError } from '@/core/state/persistence';
import { createMemoryStorage, SESSION_STORAGE_KEY, type KeyValueStorage } from '@/core/state/storage';

export { SESSION_STORAGE_KEY };

export type Locale = 'zh-CN' | 'en-US';

type Identity = { customerId: string | null; sessionId?: string; displayName?: string; accessToken?: string };
type SignedIn = Pick<AcceptedSession, 'customerId' | 'displayName'> & { accessToken?: string };
type Preferences = { locale: Locale; currency: string; currencyPreferenceSet: boolean };

type AcceptedSession = { customerId: string; displayName: string; accessToken: string; expiresAt: string };
type SignInRepository<Credentials> = {
  signIn(credentials: Credentials): Promise<{ sessionId: string; displayName: string; accessToken?: string }>;
};
type SignOutRepository = { signOut(): Promise<unknown> };

type Options = {
  /** Signing out keeps language and currency. */
  preservePreferencesOnClear?: boolean;
  /** Deletes what others have typed on this phone, or everybody without a customer. Never throws. */
  keepOnlyInputOf?(customerId: string | null): Promise<void>;
};

/** Whose session it was. */
type Ended = { customerId: string; sessionId?: string };

export type SessionState = Identity &
  Preferences & {
    version: 1;
    /**
     * Set when the backend has ended the session, until somebody signs in or goes on as a guest. What this customer was
     * doing is kept for them. Never stored.
     */
    ended: Ended | null;
    hasHydrated: boolean;
    persistenceError: PersistenceError | null;
    hydrate(): Promise<void>;
    acceptSession(session: AcceptedSession, options?: { isCurrent?: () => boolean }): Promise<void>;
    signIn<C>(auth: SignInRepository<C>, credentials: C): Promise<void>;
    signOut(auth: SignOutRepository): Promise<void>;
    setSession(customerId: string | null): Promise<void>;
    /** The newest name of this customer. Ignored when another one has signed in. */
    rename(customerId: string, displayName: string): Promise<void>;
    setPreferences(
      preferences: { locale?: Locale; currency?: string },
      options?: { requirePersistence?: boolean },
    ): Promise<void>;
    clear(): Promise<void>;
    /** The backend doesn't accept the session any more. The customer didn't sign out, and will probably sign in again. */
    end(): Promise<void>;
    /** Goes on as a guest after `end()`. */
    forgetEnded(): void;
  };

export type SessionStore = ReturnType<typeof createSessionStore>;

/** Whose input a page keeps. Also after the end of their session, until somebody else signs in or goes on as a guest. */
export const customerOfPage = ({ customerId, ended }: Pick<SessionState, 'customerId' | 'ended'>): string | null =>
  customerId ?? ended?.customerId ?? null;

const SIGNED_OUT: Identity = {
  customerId: null,
  sessionId: undefined,
  displayName: undefined,
  accessToken: undefined,
};
const DEFAULT_PREFERENCES: Preferences = { locale: 'zh-CN', currency: 'CNY', currencyPreferenceSet: false };

/**
 * Who is signed in, with their language and currency. A new identity is shown only after it was stored, and only if
 * nothing newer has started. Other changes are shown first and stored afterwards.
 */
export function createSessionStore(
  storage: KeyValueStorage = createMemoryStorage(),
  { preservePreferencesOnClear = false, keepOnlyInputOf }: Options = {},
) {
  return createStore<SessionState>()((set, get) => {
    const writes = createPersistenceCoordinator((persistenceError) => set({ persistenceError }));
    let generation = 0;
    /** Who has pressed "Sign out", until the backend has answered. The phone has forgotten them already. */
    let leaving: Identity | undefined;
    const isLeaving = ({ customerId, accessToken }: Identity) =>
      leaving !== undefined && leaving.customerId === customerId && leaving.accessToken === accessToken;

    const save = (text: string) => storage.setItem(SESSION_STORAGE_KEY, text);
    const saveNow = () => save(snapshotText(isLeaving(get()) ? { ...get(), ...SIGNED_OUT } : get()));
    /** A full phone can still delete: otherwise the customer would be signed in again at the next start. */
    const forgetCustomer = (saveOthers: () => Promise<void>) => {
      const forgetAll = () => storage.removeItem(SESSION_STORAGE_KEY);
      return preservePreferencesOnClear ? saveOthers().catch(forgetAll) : forgetAll();
    };

    /** Shows the fields. The returned function stores the session as it was at this moment. */
    const show = (fields: Partial<SessionState>) => {
      set({ ...fields, hasHydrated: true });
      const text = snapshotText(get());
      return () => save(text);
    };

    async function acceptIdentity(identity: SignedIn, isCurrent: () => boolean) {
      const mine = ++generation;
      const wanted = () => mine === generation && isCurrent();
      let accepted = false;
      const writeThenShow = async () => {
        if (!wanted()) return;
        const shown = { ...identity, sessionId: identity.customerId };
        await save(snapshotText({ ...get(), ...shown }));
        if (wanted()) {
          set({ ...shown, ended: null, hasHydrated: true });
          accepted = true;
        } else {
          await saveNow();
        }
      };
      const failure = await commitChange(writes, () => writeThenShow, { replaces: true });
      if (failure) throw failure.error;
      if (!accepted) throw new Error('AUTH_SESSION_SUPERSEDED');
      void keepOnlyInputOf?.(identity.customerId);
    }

    async function signOut(ended: Ended | null) {
      generation++;
      const { locale, currency, currencyPreferenceSet } = get();
      const kept = preservePreferencesOnClear ? { locale, currency, currencyPreferenceSet } : DEFAULT_PREFERENCES;
      const change = () => {
        const saveShown = show({ ...SIGNED_OUT, ...kept, ended, persistenceError: null });
        return () => forgetCustomer(saveShown);
      };
      const failure = await commitChange(writes, change, { replaces: true });
      if (failure && preservePreferencesOnClear) throw failure.error;
    }

    return {
      version: 1,
      ...SIGNED_OUT,
      ...DEFAULT_PREFERENCES,
      ended: null,
      hasHydrated: false,
      persistenceError: null,

      hydrate: singleFlight(async () => {
        let preferences = DEFAULT_PREFERENCES;
        const reading = readChosenPreferences(storage).then((chosen) => {
          if (chosen) preferences = { ...chosen, currencyPreferenceSet: true };
        });
        await hydrateStore({
          key: SESSION_STORAGE_KEY,
          // both at once, because the first screen waits for this
          storage: { ...storage, getItem: (key) => storage.getItem(key).finally(() => reading) },
          writes,
          markRestored: () => set({ hasHydrated: true }),
          show: (fields, persistenceError) =>
            set({ ...SIGNED_OUT, ...preferences, ...fields, persistenceError, hasHydrated: true }),
          restore: (value) => ({ fields: restoreSessionSnapshot(value) }),
        });
      }),

      async acceptSession(session, { isCurrent = () => true } = {}) {
        if (!isAcceptable(session)) throw new Error('INVALID_AUTH_SESSION');
        const { customerId, displayName, accessToken } = session;
        await acceptIdentity({ customerId, displayName, accessToken }, isCurrent);
      },

      async signIn(auth, credentials) {
        const mine = ++generation;
        const { sessionId, displayName, accessToken } = await auth.signIn(credentials);
        if (mine !== generation) throw new Error('AUTH_SESSION_SUPERSEDED');
        await acceptIdentity({ customerId: sessionId, displayName, accessToken: accessToken || undefined }, () => true);
      },

      async signOut(auth) {
        generation++;
        const mine = (leaving = get());
        const { customerId, accessToken } = mine;
        const stay = () => {
          if (leaving === mine) leaving = undefined;
        };
        // first the phone, because the customer may close the app before the backend answers
        const forgetOnPhone = commitChange(writes, () => () => forgetCustomer(saveNow), { replaces: true });
        await Promise.all([forgetOnPhone, keepOnlyInputOf?.(null)]);
        try {
          await auth.signOut();
        } catch (error) {
          stay();
          await Promise.all([commitChange(writes, () => saveNow), keepOnlyInputOf?.(get().customerId)]);
          throw error;
        }
        // if the answer was slow, another customer may have signed in, or is just being stored
        await writes.waitForPending();
        stay();
        const now = get();
        const isNext = now.customerId !== customerId || now.accessToken !== accessToken;
        if (now.customerId === null || !isNext) await now.clear();
      },

      async setSession(customerId) {
        generation++;
        await commitChange(writes, () => show(customerId === null ? SIGNED_OUT : { customerId }), { replaces: true });
      },

      async rename(customerId, displayName) {
        if (get().customerId !== customerId || get().displayName === displayName) return;
        await commitChange(writes, () => {
          set({ displayName });
          return saveNow;
        });
      },

      async setPreferences({ locale, currency }, { requirePersistence = false } = {}) {
        if (isUnread(writes)) await retryUnreadStores(writes);
        const failure = await commitChange(writes, () => {
          const before = get();
          set({
            locale: locale ?? before.locale,
            currency: currency ?? before.currency,
            currencyPreferenceSet: currency !== undefined || before.currencyPreferenceSet,
            hasHydrated: true,
          });
          // read the state when writing, so that the text contains an identity that was accepted in the meantime
          return saveNow;
        });
        if (failure && requirePersistence) throw failure.error;
        // only the onboarding requires it, and then stores its own record, which this would replace with the old one
        if (!requirePersistence) void keepChosenPreferences(storage, { locale: get().locale, currency: get().currency });
      },

      clear: () => signOut(null),

      async end() {
        const { customerId, sessionId } = get();
        const wantsThis = customerId === null || isLeaving(get());
        await signOut(wantsThis ? null : { customerId, sessionId });
      },

      forgetEnded: () => set({ ended: null }),
    };
  });
}

const snapshotText = (state: Identity & Preferences) =>
  JSON.stringify({
    version: 1,
    customerId: state.customerId,
    sessionId: state.sessionId,
    displayName: state.displayName,
    accessToken: state.accessToken,
    locale: state.locale,
    currency: state.currency,
    currencyPreferenceSet: state.currencyPreferenceSet,
  });

function restoreSessionSnapshot(value: unknown): Identity & Preferences {
  const { version, customerId, sessionId, displayName, accessToken, locale, currency, currencyPreferenceSet } = Object(
    value,
  ) as Record<string, unknown>;
  const valid =
    version === 1 &&
    (customerId === null || typeof customerId === 'string') &&
    isTextOrAbsent(sessionId) &&
    isTextOrAbsent(displayName) &&
    isTextOrAbsent(accessToken) &&
    (locale === 'zh-CN' || locale === 'en-US') &&
    isCurrency(currency) &&
    (currencyPreferenceSet === undefined || typeof currencyPreferenceSet === 'boolean');
  if (!valid) throw new Error('PERSISTENCE_INVALID_DATA');
  return {
    customerId,
    sessionId,
    displayName,
    accessToken,
    locale,
    currency,
    // without this field, another currency than the default was the customer's choice
    currencyPreferenceSet: currencyPreferenceSet === true || currency !== 'CNY',
  };
}

const isTextOrAbsent = (value: unknown): value is string | undefined => value === undefined || typeof value === 'string';

function isAcceptable({ customerId, displayName, accessToken, expiresAt }: AcceptedSession) {
  return (
    isFilled(customerId) &&
    isFilled(accessToken) &&
    typeof displayName === 'string' &&
    typeof expiresAt === 'string' &&
    readDate(expiresAt) > backendNow()
  );
}
