/*
 * Fills the catalogue's place with a single feedback panel, either a busy one during loading or
 * saving, or a notice that there is nothing to buy. Its action is always `onBack`.
 */
import { texts } from '@/core/rules/texts';
import { FlowFeedback } from '@/ui/commerce/FlowFeedback';
import { useTexts } from '@/ui/hooks/useTexts';

type Props = { loading: boolean; saving: boolean; onBack: () => void };

/** Shown while the services are loaded or saved, or when there are none to buy. */
export function CatalogStatus({ loading, saving, onBack }: Props) {
  const { page } = useTexts(TEXTS);
  // With both flags false nothing is pending, so the panel is not busy and going back is all that
  // is left to do.
  if (!loading && !saving) {
    return (
      <FlowFeedback
        page={page}
        status="Needs attention"
        title="No extra services available"
        description="No paid extra services are currently available for this item."
        onAction={onBack}
      />
    );
  }
  const words = loading
    ? { title: 'Loading services', description: 'Retrieving the available services and your saved selection.' }
    : { title: 'Saving services', description: 'Your selections are being saved. Please wait.' };
  return (
    <FlowFeedback page={page} status="In progress" {...words} action={saving ? 'Saving…' : 'Loading…'} busy onAction={onBack} />
  );
}

const TEXTS = texts({ page: ['Extra Services', '增值服务'] });
