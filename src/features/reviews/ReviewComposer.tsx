/*
 * Shows the full-screen form for a review or a follow-up: product, stars, text, photos and a
 * submit button. ReviewComposer only does the layout; `useReviewComposer` holds the input, the
 * checks, sending and the draft, and what it returns is spread into the rating field and the leave
 * dialog. Closing by the header or the surface goes through `composer.close`, so the customer can
 * be asked about unsaved input first. The product is loaded separately and isn't needed to submit.
 */
import { ScrollView, StyleSheet, Text, TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { mobileProductCommerce } from '@/backend/app/productCommerce';
import { mobileRepositories } from '@/backend/app/repositories';
import type { CatalogRepository } from '@/core/contracts/catalog';
import type { ProductCommerceRepository, ProductReview } from '@/core/contracts/productCommerce';
import { texts } from '@/core/rules/texts';
import type { KeyValueStorage } from '@/core/state/storage';
import { AttachmentPicker } from '@/features/attachments/AttachmentPicker';
import { Field, ProductRow, RatingField } from '@/features/reviews/composerFields';
import { LeaveDialog } from '@/features/reviews/LeaveDialog';
import { MAX_CHARACTERS } from '@/features/reviews/reviewDraft';
import { useReviewComposer } from '@/features/reviews/useReviewComposer';
import * as plainStorage from '@/platform/plainStorage';
import { CommerceHeader } from '@/ui/commerce/CommerceHeader';
import { Action, Notice } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { useKeyboardHeight } from '@/ui/hooks/useKeyboardHeight';
import { useLoad } from '@/ui/hooks/useLoad';
import { useTexts } from '@/ui/hooks/useTexts';
import { ModalSurface } from '@/ui/ModalSurface';

type Props = {
  productId: string;
  customerId: string;
  /** If set, the customer writes a follow-up to this review, without stars. */
  reviewId?: string;
  /**
   * The repositories and the storage have defaults for the app; tests pass their own.
   */
  repository?: ProductCommerceRepository;
  catalog?: CatalogRepository;
  storage?: KeyValueStorage;
  /** Called when the customer leaves without publishing. */
  onClose: () => void;
  /**
   * `isEarlier` is true if the backend answered with a version from a previous attempt instead of
   * the text just submitted.
   */
  onSaved: (review: ProductReview, isEarlier: boolean) => void;
};

/** Lets a customer write a review or a follow-up. Give it a new `key` for another customer, product or review. */
export function ReviewComposer({
  repository = mobileProductCommerce,
  catalog = mobileRepositories.catalog,
  storage = plainStorage,
  ...target
}: Props) {
  const text = useTexts(TEXTS);
  const { productId, reviewId } = target;
  // `target` brings the ids and both callbacks, so it is the hook that calls `onClose` and
  // `onSaved`, not this component.
  const composer = useReviewComposer({ ...target, repository, storage });
  // Until the product is there, or if it can't be loaded, the form just lacks its row.
  const product = useLoad(['reviewed product', productId], () => catalog.getBySlug(productId), { isPublic: true }).data;
  const { content, attachments, message, ready, busy, lacksText } = composer;
  // Covers the time before the form is ready and the time while it sends. The form then ignores
  // touches, while the header stays usable. The text field is also set to not editable while busy,
  // since it may still have the focus from before.
  const inactive = !ready || busy;
  // Decides the titles and the submit label, and leaves out the stars. The check is for undefined,
  // so any given id makes this a follow-up.
  const isFollowup = reviewId !== undefined;
  const bottom = useFooterRoom();

  return (
    <ModalSurface
      label={isFollowup ? text.followUp : text.write}
      visible
      onClose={composer.close}
      enter="slide"
      place="full"
      backdrop={commerceColors.overlay}
      liftWithKeyboard
    >
      <View style={ui.page}>
        <CommerceHeader title={isFollowup ? text.followUp : text.write} onBack={composer.close} />
        <ScrollView
          keyboardShouldPersistTaps="handled"
          style={[styles.form, inactive && styles.untouchable]}
          contentContainerStyle={styles.formContent}
        >
          {product && <ProductRow product={product} />}
          {!isFollowup && <RatingField {...composer} disabled={inactive} />}
          <Field label={text.review}>
            <TextInput
              multiline
              aria-label="Review text"
              placeholder={text.placeholder}
              placeholderTextColor={commerceColors.muted}
              maxLength={MAX_CHARACTERS}
              editable={!busy}
              value={content}
              onChangeText={composer.setContent}
              style={[ui.textArea, styles.input, lacksText && styles.invalid]}
            />
            {lacksText && (
              <Text role="alert" accessibilityLiveRegion="polite" style={[ui.muted, styles.problem]}>
                {text.lacksText}
              </Text>
            )}
          </Field>
          <Field label={text.photos}>
            <AttachmentPicker review value={attachments} disabled={inactive} />
          </Field>
        </ScrollView>
        {message !== '' && <Notice message={message} />}
        <View style={[styles.footer, { paddingBottom: bottom }]}>
          <Action
            label={isFollowup ? text.submitFollowUp : text.submit}
            busy={busy}
            disabled={!ready || attachments.blocked}
            onPress={composer.submit}
          />
        </View>
      </View>
      <LeaveDialog {...composer} visible={composer.leaving} blocked={attachments.blocked} />
    </ModalSurface>
  );
}

/** While the keyboard is open, the space for the safe area isn't needed. */
function useFooterRoom(): number {
  const { bottom } = useSafeAreaInsets();
  // An open keyboard covers the bottom inset, so 12 is enough. Otherwise the larger value wins: an
  // inset of 34 gives 34, and an inset of 0 still gives 12.
  return useKeyboardHeight() > 0 ? 12 : Math.max(bottom, 12);
}

/**
 * The asterisk marks the text as required; a blank one leads to `lacksText`.
 */
const TEXTS = texts({
  write: ['Write a Review', '撰写评价'],
  followUp: ['Add a follow-up', '追加评价'],
  submit: ['Submit Review', '发布评价'],
  submitFollowUp: ['Submit Follow-up', '发布追评'],
  review: ['Your review *', '你的评价 *'],
  placeholder: ['Tell others what you liked or disliked.', '告诉我们你喜欢或不喜欢什么。'],
  lacksText: ['Please write your review.', '请输入评价内容。'],
  photos: ['Photos (optional)', '图片（可选）'],
});

const { price, placeholder } = commerceColors;

/**
 * `untouchable` blocks touches for the whole scroll view, including the rating and the photos.
 * `invalid` has to follow the basic input styles in the list to replace their border color.
 */
const styles = StyleSheet.create({
  form: { flex: 1 },
  formContent: { paddingBottom: 16 },
  untouchable: { pointerEvents: 'none' },
  input: { height: 104 },
  invalid: { borderColor: price },
  problem: { color: price },
  footer: {
    paddingTop: 12,
    paddingHorizontal: 16,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: placeholder,
  },
});
