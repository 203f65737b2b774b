/*
 * Shows the inspection of one parcel and lets the customer answer the warehouse's rounds.
 * `roundsOf` turns the review into cards, and their buttons call the drafts object, which gets the
 * round's id together with `onAction` or `onUpload`. The drafts store also holds `busy` and
 * `failed`, which drive the spinner and the failure notice. A finished action comes back as a new
 * `review` from the parent. Once the task is `RESOLVED`, the status card and the next button can
 * appear.
 */
import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { ActivityIndicator, type ScrollViewInstance, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import type { QcReview, QcReviewAction, WarehouseItem } from '@/core/contracts/warehouse';
import { texts } from '@/core/rules/texts';
import { QcReport } from '@/features/warehouse/inspection/QcReport';
import { QcRoundCard } from '@/features/warehouse/inspection/QcRoundCard';
import { createRoundDrafts, type RoundDrafts } from '@/features/warehouse/inspection/roundDrafts';
import { isMissed, roundsOf } from '@/features/warehouse/inspection/rounds';
import { Card, CardList, PageHead } from '@/features/warehouse/parcel/parcelParts';
import { velmoraColors } from '@/ui/brand/tokens';
import { Action } from '@/ui/commerce/controls';
import { useTexts } from '@/ui/hooks/useTexts';
import { useMediaViewer } from '@/ui/media/useMediaViewer';
import { Pressable } from '@/ui/Pressable';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';

type Props = {
  /**
   * The head shows each different number once and skips empty ones: "A1", "A1" and "T9" give "A1 ·
   * T9".
   */
  item: Pick<WarehouseItem, 'label' | 'itemNo' | 'sourceNo' | 'trackingNo' | 'qc'>;
  review: QcReview;
  /** Pass them to keep unsent messages when the inspection is loaded again. */
  drafts?: RoundDrafts;
  /** Resolves after the review was loaded again. */
  onAction: (action: QcReviewAction) => Promise<void>;
  /**
   * Takes the image data itself and resolves to the id of the upload. It is handed to the drafts
   * and not called here.
   */
  onUpload: (base64: string) => Promise<{ id: string }>;
  /**
   * Called only by the refresh link in the failure notice.
   */
  onReload: () => void;
  /** What is shown when the inspection is finished: the state of the parcel, and what the customer can do. */
  status?: ReactNode;
  /**
   * Shown only once the task is `RESOLVED`, whatever the parent passes before that.
   */
  next?: { label: string; onPress: () => void };
};

/** The inspection report of a parcel, and the warehouse's questions to the customer. Each question is a "round". */
export function QcConfirmationContent({ item, review, drafts, onAction, onUpload, onReload, status, next }: Props) {
  const text = useTexts(TEXTS);
  // The initializer runs on the first render only, so a different `drafts` object passed later is
  // ignored. Without the prop, unsent messages last only as long as this component is mounted.
  const [ownDrafts] = useState(() => drafts ?? createRoundDrafts());
  // One pair of flags for all rounds: a failure in any of them shows the same notice above the
  // cards.
  const { busy, failed } = useStore(ownDrafts.store);
  // Keeps the answer from the first render. It stays true after the review is resolved, which
  // tells a review finished on this page from one that was finished before it opened.
  const [wasOpen] = useState(review.task.status !== 'RESOLVED');
  const photos = useMediaViewer();
  const page = useRef<ScrollViewInstance>(null);
  // The last report in the list is the one shown. With an empty list this is `undefined` and the
  // report card is left out.
  const report = review.workflow.reports.at(-1);
  const rounds = roundsOf(review);
  // An effect event, so it reads the current rounds and `onUpload` without making the effect
  // depend on them. Rounds that arrive after the first render are not covered.
  const takeLost = useEffectEvent(() => rounds.forEach(({ round }) => void ownDrafts.takeLost(round.id, onUpload)));
  useEffect(() => takeLost(), []);

  return (
    <>
      <CardList ref={page}>
        <PageHead eyebrow={text.eyebrow} title={text.title}>
          <Text style={styles.label}>{item.label}</Text>
          <Text selectable style={styles.numbers}>
            {[...new Set([item.itemNo, item.sourceNo, item.trackingNo])].filter(Boolean).join(' · ')}
          </Text>
        </PageHead>
        {status && review.task.status === 'RESOLVED' && <Card>{status}</Card>}

        {report && <QcReport report={report} items={review.items} photos={item.qc.photoPaths} onView={photos.view} />}

        {rounds.some(({ round }) => !isMissed(round)) && (
          <View style={styles.notice}>
            <Text style={styles.noticeText}>{text.rule}</Text>
            <Text style={styles.noticeText}>{text.deadline}</Text>
          </View>
        )}

        {failed && (
          <View
            role="alert"
            aria-live="polite"
            // The buttons that are now disabled can be far below.
            onLayout={({ nativeEvent }) => page.current?.scrollTo({ y: nativeEvent.layout.y - 16 })}
            style={[styles.notice, styles.failure]}
          >
            <Text style={styles.noticeText}>{text.failure}</Text>
            <Pressable role="button" hitSlop={12} onPress={onReload}>
              <Text style={styles.link}>{text.refresh}</Text>
            </Pressable>
          </View>
        )}

        {rounds.map((entry) => (
          <QcRoundCard
            key={entry.round.id}
            {...entry}
            drafts={ownDrafts}
            onChoose={() => void ownDrafts.choose(entry.round.id, review, onAction)}
            onWrite={() => void ownDrafts.write(entry.round.id, review, onAction)}
            onAttach={() => void ownDrafts.attach(entry.round.id, onUpload)}
            onView={photos.view}
          />
        ))}

        {busy && <ActivityIndicator accessibilityLabel={text.busy} color={warehouseColors.ink} />}
        {next && review.task.status === 'RESOLVED' && (
          <View
            // The customer has just accepted the item, and this button is far below.
            onLayout={({ nativeEvent }) => {
              // `y` is measured from the parent view, and 16 is left above the button: 600 scrolls
              // to 584. If the review was already finished on opening, the page stays at the top.
              if (wasOpen) page.current?.scrollTo({ y: nativeEvent.layout.y - 16 });
            }}
          >
            <Action {...next} />
          </View>
        )}
      </CardList>
      {photos.viewer}
    </>
  );
}

/**
 * The 6 days are part of the wording in both languages and are not read from the review.
 */
const TEXTS = texts({
  eyebrow: ['WAREHOUSE INSPECTION', '仓库质检'],
  title: ['Inspection & confirmation', '质检与异常确认'],
  rule: [
    'Choose once per round. Your selection records a request for our team; refunds, returns and replenishment need separate processing.',
    '每轮只能正式选择一次。选择会记录你的处理意向，退款、退货和补发仍需工作人员另行处理。',
  ],
  deadline: ['Messages do not extend the 6-day deadline.', '普通留言不会延长 6 天确认期限。'],
  failure: [
    'The request could not be confirmed. Refresh the latest status before trying again.',
    '未能确认本次操作结果，请刷新最新状态后再试。',
  ],
  refresh: ['Refresh status', '刷新状态'],
  busy: ['Sending…', '正在发送…'],
});

const { ink, muted, description } = warehouseColors;

/**
 * `failure` is applied after `notice` and replaces only its background.
 */
const styles = StyleSheet.create({
  label: { marginTop: 4, ...warehouseFonts.medium, fontSize: 14, lineHeight: 20, color: ink },
  numbers: { ...warehouseFonts.regular, fontSize: 12, lineHeight: 17, color: muted },
  notice: { padding: 12, gap: 6, borderRadius: 8, backgroundColor: velmoraColors.accentSoft },
  failure: { backgroundColor: velmoraColors.dangerSoft },
  noticeText: { ...warehouseFonts.regular, fontSize: 13, lineHeight: 18, color: description },
  link: { ...warehouseFonts.semibold, fontSize: 13, lineHeight: 20, color: ink, textDecorationLine: 'underline' },
});
