/*
 * Loads one published policy by code and locale, refuses a document that does not fit the request,
 * and draws it line by line. The app language and the reader's choice of English give the locale,
 * which is part of the load key. The result has three states that must stay apart: undefined while
 * there is no answer, null when nothing is published, and a policy. A refused document counts as a
 * failed load, not as a missing one.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { mobileRepositories } from '@/backend/app/repositories';
import type { Agreement, ContentRepository } from '@/core/contracts/content';
import { writeDate } from '@/core/rules/dates';
import { texts } from '@/core/rules/texts';
import { MOBILE_POLICY_CODES, policyLines } from '@/features/help/policies/policies';
import { VelmoraButton } from '@/ui/brand/controls';
import { VelmoraError, VelmoraLoading } from '@/ui/brand/status';
import { velmoraColors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { VelmoraScreen } from '@/ui/brand/VelmoraScreen';
import { VelmoraSubHeader } from '@/ui/brand/VelmoraSubHeader';
import { useLoad } from '@/ui/hooks/useLoad';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';

type Props = { code: string; repository?: Pick<ContentRepository, 'getAgreement'> };

/** The page of one policy, for `src/app`. */
export const policyRoute = (kind: keyof typeof MOBILE_POLICY_CODES) =>
  function PolicyRoute() {
    // Call policyRoute once per route and not while rendering: each call makes a new component
    // type, for which React would mount the page afresh and drop its state.
    return <PublishedPolicyScreen code={MOBILE_POLICY_CODES[kind]} />;
  };

/** A policy as the operator has published it, in the customer's language or in English. */
export function PublishedPolicyScreen({ code, repository = mobileRepositories.content }: Props) {
  const text = useTexts(TEXTS);
  const language = useLanguage();
  // the choice of English ends when the customer changes the language of the app
  const [englishFor, setEnglishFor] = useState<string>();
  // The choice is stored as a policy code, so it holds for that policy alone; if the screen is
  // given another code, that one starts in Chinese.
  const isOriginal = language === 'zh' && englishFor === code;
  const [seen, setSeen] = useState(language);
  // Setting state while rendering makes React run this component again before its children.
  // Updating seen as well ends the loop. Reading English under zh, then switching to en and back
  // to zh, shows Chinese again.
  if (seen !== language) {
    setSeen(language);
    setEnglishFor(undefined);
  }
  const locale = language === 'en' || isOriginal ? 'en-US' : 'zh-CN';
  // A throw from checked rejects the load and leads to the failed text, while null passes through
  // and leads to the missing text.
  const load = async () => checked(await repository.getAgreement({ code, locale }), { code, locale });
  const policy = useLoad(['policy', code, locale], load, { isPublic: true, clearOnReload: true });
  const { data } = policy;
  return (
    <VelmoraScreen>
      <VelmoraSubHeader title={data?.title || text.title} />
      {data && <Policy policy={data} isOriginal={isOriginal} />}
      {data === undefined && !policy.failed && <VelmoraLoading label={text.loading} />}
      {(policy.failed || data === null) && (
        <>
          <VelmoraError description={policy.failed ? text.failed : text.missing} onRetry={policy.retry} />
          {locale !== 'en-US' && (
            <VelmoraButton secondary onPress={() => setEnglishFor(code)}>
              {text.english}
            </VelmoraButton>
          )}
        </>
      )}
    </VelmoraScreen>
  );
}

/** Another text in place of the right one would mislead the customer. */
function checked(policy: Agreement | null, asked: { code: string; locale: string }): Agreement | null {
  if (!policy) return null;
  const { code, language, body, contentHash } = policy;
  // The trim makes a body of nothing but blanks count as empty. An empty hash is refused just like
  // a wrong code or language.
  if (code !== asked.code || language !== asked.locale || !body.trim() || !contentHash) throw new Error('INVALID_POLICY');
  return policy;
}

/**
 * The notice about the English original is written in Chinese alone, because isOriginal can be
 * true only while the app language is zh.
 */
function Policy({ policy, isOriginal }: { policy: Agreement; isOriginal: boolean }) {
  const text = useTexts(TEXTS);
  const { title, code, versionNo, language, publishedAt, contentHash, body } = policy;
  // An empty result leaves out the whole date row, label included.
  const published = writeDate(publishedAt, '2026-07-06', 'en', 'UTC');
  return (
    <View style={styles.policy}>
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      <View style={styles.reference}>
        <Text style={styles.small}>{`${code} · v${versionNo} · ${language === 'en-US' ? 'English' : language}`}</Text>
        {published !== '' && <Text style={styles.small}>{`${text.published}: ${published}`}</Text>}
        <Text selectable style={styles.hash}>
          {contentHash}
        </Text>
        {isOriginal && <Text style={styles.small}>以下为已发布英文原文。</Text>}
      </View>
      {policyLines(body).map((line, index) => (
        <Text
          key={index}
          selectable
          role={line.isHeading ? 'heading' : undefined}
          style={line.isHeading ? styles.heading : styles.line}
        >
          {line.text}
        </Text>
      ))}
    </View>
  );
}

/**
 * In each pair English comes first and Chinese second.
 */
const TEXTS = texts({
  title: ['Service policy', '政策原文'],
  loading: ['Loading published policy…', '正在读取已发布政策…'],
  failed: ['Could not load the published policy. Try again.', '无法读取已发布政策，请重试。'],
  missing: ['This policy is not published in the selected language.', '暂无此语言的已发布政策。'],
  english: ['Read the English policy', '查看英文原文'],
  published: ['Published', '发布时间'],
});

const { ink, secondary, surfaceMuted } = velmoraColors;

const styles = StyleSheet.create({
  policy: { paddingVertical: 8, gap: 10 },
  title: { ...velmoraTypography.heading, color: ink },
  reference: { padding: 12, gap: 4, borderRadius: velmoraRadius.lg, backgroundColor: surfaceMuted },
  small: { fontSize: 12, lineHeight: 17, color: secondary },
  hash: { fontSize: 10, lineHeight: 14, color: secondary },
  heading: { ...velmoraTypography.title, marginTop: 12, color: ink },
  line: { fontSize: 14, lineHeight: 22, color: ink },
});
