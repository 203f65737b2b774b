/*
 * Shows the current purchasing terms in a sheet and, if the caller wants it, lets the customer
 * accept them. Opening the sheet loads the terms into a store made for this repository and
 * language, and the sheet draws from that store. Accepting hands the loaded version to the
 * caller's function, and the sheet closes only if that succeeds.
 */
import { useEffect, useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { mobileRepositories } from '@/backend/app/repositories';
import type { Agreement, ContentRepository } from '@/core/contracts/content';
import { texts } from '@/core/rules/texts';
import { PolicyParagraph } from '@/features/agreements/PolicyParagraph';
import { policyParagraphs } from '@/features/agreements/published';
import { createTermsAcceptance } from '@/features/agreements/termsAcceptance';
import { Action, Notice } from '@/ui/commerce/controls';
import { Sheet } from '@/ui/commerce/Sheet';
import { ui } from '@/ui/commerce/styles';
import { useLanguage } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

type Props = {
  visible: boolean;
  onClose: () => void;
  /** Gets the version that the customer has read and accepted. Without it, the customer can only read the terms. */
  onAccept?: (agreement: Agreement) => unknown;
  /**
   * Pass the same object at each render. A new one creates a new store, and with it another load.
   */
  repository?: Pick<ContentRepository, 'getAgreement'>;
};

/** The current terms for purchases. */
export function PublishedTerms({ visible, onClose, onAccept, repository = mobileRepositories.content }: Props) {
  const language = useLanguage();
  const t = TEXTS[language];
  // `useMemo`, because the effect below loads once for each object
  const terms = useMemo(() => createTermsAcceptance(repository, language), [repository, language]);
  // `agreement` decides what the sheet shows: the document if it is there, otherwise the message
  // with a way to retry.
  const { agreement, message, busy } = useStore(terms.store);
  // The cleanup runs when the sheet is hidden, when the language or the repository changes, and
  // when the component goes away. Each opening loads again.
  useEffect(() => {
    if (!visible) return undefined;
    void terms.load();
    return terms.close;
  }, [terms, visible]);

  // If the result is false, the sheet stays open, so the customer can read the message in the
  // footer and try again.
  const accept = async (save: (agreement: Agreement) => unknown) => {
    if (await terms.accept(save)) onClose();
  };

  // While an acceptance is being saved, the sheet ignores attempts to close it. `message` has two
  // places: in the footer once there is a document, and before that in the notice, where an empty
  // one gives way to the loading text. The link to the English original needs no translation,
  // because it appears only in Chinese.
  return (
    <Sheet
      visible={visible}
      title={t.title}
      height={700}
      onClose={() => !busy && onClose()}
      footer={
        onAccept && (
          <View style={styles.footer}>
            <Action label={t.agree} disabled={!agreement} busy={busy} onPress={() => void accept(onAccept)} />
            {agreement && message !== '' && (
              <Text role="alert" accessibilityLiveRegion="polite" style={ui.body}>
                {message}
              </Text>
            )}
          </View>
        )
      }
    >
      {agreement ? (
        <View style={styles.document}>
          {policyParagraphs(agreement.body).map((paragraph, index) => (
            <PolicyParagraph key={index} paragraph={paragraph} />
          ))}
        </View>
      ) : (
        <>
          <Notice message={message || t.loading} onRetry={() => void terms.load()} />
          {language === 'zh' && (
            <Pressable role="button" onPress={() => void terms.load('en-US')} style={styles.original}>
              <Text style={ui.link}>查看英文原文</Text>
            </Pressable>
          )}
        </>
      )}
    </Sheet>
  );
}

/**
 * English first, then Chinese. `useLanguage` picks the set.
 */
const TEXTS = texts({
  title: ['Purchasing Terms', '购买条款'],
  loading: ['Loading…', '加载中…'],
  agree: ['I Fully Agree', '我完全同意'],
});

const styles = StyleSheet.create({
  footer: { padding: 16, gap: 8 },
  document: { paddingVertical: 16 },
  original: { padding: 16 },
});
