/*
 * Loads the profile and shows it in ProfileForm, together with a rename function that saves
 * through the repository. A success is merged into the loaded profile, which flows back into the
 * form; a failure starts a reload and is passed on to the form.
 */
import { mobileRepositories } from '@/backend/app/repositories';
import type { AccountRepository } from '@/core/contracts/account';
import { texts } from '@/core/rules/texts';
import { EntryHeader } from '@/features/account/entry/EntryHeader';
import { ProfileForm } from '@/features/account/entry/ProfileForm';
import { useProfile } from '@/features/account/useProfile';
import { VelmoraScreen } from '@/ui/brand/VelmoraScreen';
import { useTexts } from '@/ui/hooks/useTexts';
import { Loaded } from '@/ui/Loaded';

type Props = { repository?: Pick<AccountRepository, 'getProfile' | 'updateProfile'> };

export function ProfileScreen({ repository = mobileRepositories.account }: Props) {
  const text = useTexts(TEXTS);
  const profile = useProfile(repository);
  return (
    <VelmoraScreen>
      <EntryHeader title={text.title} />
      <Loaded of={profile} loading={text.loading} failure={text.failed}>
        {(loaded) => {
          // Made anew on each render from the profile loaded by then, so a second attempt after a
          // reload sends the newer version.
          const rename = async (displayName: string) => {
            const { version: expectedVersion, email, phone, locale, timezone } = loaded;
            try {
              const change = { expectedVersion, displayName, email, phone, locale, timezone };
              // the answer has no e-mail address and no phone number
              const changed = await repository.updateProfile(change);
              // Fields in the answer win, and those it lacks keep their present values.
              profile.replace((now) => ({ ...now, ...changed }));
            } catch (error) {
              // another phone may have changed the profile: then the next attempt needs its new version
              void profile.reload();
              // Thrown again so that the form keeps the typed text. The reload isn't awaited, so
              // the failure shows without delay.
              throw error;
            }
          };
          return <ProfileForm profile={loaded} rename={rename} />;
        }}
      </Loaded>
    </VelmoraScreen>
  );
}

const TEXTS = texts({
  title: ['Personal information', '个人资料'],
  loading: ['Loading…', '加载中…'],
  failed: ['Unable to load. Please try again.', '暂时无法加载，请重试。'],
});
