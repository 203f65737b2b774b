/*
 * Shows the policy texts in a sheet, with a switch for each optional privacy group, and saves the
 * choices when the customer accepts. Each opening reads the stored choices first, and the accept
 * button stays disabled until they have arrived. Switches change only the local copy, so closing
 * the sheet stores nothing. Accepting saves the choices with `version` and only then calls
 * `onAccept`. Failures to load, save or open a document share one notice at the end of the texts.
 */
import { useEffect, useRef, useState } from 'react';
import { ScrollView, type ScrollViewInstance, StyleSheet, Text, View } from 'react-native';
import { WEB_SITE_ORIGIN } from '@/backend/app/settings';
import { defaultPrivacyChoices, mobilePrivacy } from '@/core/state/privacy';
import { type ConsentPiece, consentSegments, consentSwitches } from '@/features/auth/consent/consentSegments';
import { AuthButton, AuthNotice } from '@/features/auth/kit/controls';
import { AuthSheet } from '@/features/auth/kit/AuthSheet';
import { authStyles } from '@/features/auth/kit/styles';
import { authFonts } from '@/features/auth/tokens';
import { openLink } from '@/platform/browser';
import { useCommand } from '@/ui/hooks/useCommand';
import { Switch } from '@/ui/Switch';

type Props = {
  visible: boolean;
  /** The version of the policies. It is stored with the choices. */
  version: string;
  onClose: () => void;
  /** Called after the privacy choices were saved. */
  onAccept: () => void;
};

/** The policies that the customer accepts before signing in, with the privacy choices. */
export function PolicySheet({ visible, version, onClose, onAccept }: Props) {
  const [choices, setChoices] = useState(defaultPrivacyChoices);
  const [loaded, setLoaded] = useState(false);
  const [error, setError] = useState<string | null>(null);
  const texts = useRef<ScrollViewInstance>(null);

  useEffect(() => {
    if (!visible) return undefined;
    // Belongs to this opening only. An answer that arrives after closing is ignored, so it cannot
    // enable the button for a later opening that is still reading.
    let isOpen = true;
    mobilePrivacy.read().then(
      (stored) => {
        if (!isOpen) return;
        setChoices(stored);
        setLoaded(true);
      },
      () => isOpen && setError('Privacy settings could not be loaded. Close this dialog and try again.'),
    );
    return () => {
      isOpen = false;
      setLoaded(false);
      setError(null);
    };
  }, [visible]);

  const accept = useCommand(async () => {
    // Removes the old notice, so that another failure lays out a new one and scrolls to it again.
    setError(null);
    try {
      await mobilePrivacy.save(choices, version);
    } catch {
      // Returns before `onAccept`. The sheet keeps the choices, so the customer can try again.
      return setError('Your privacy choices could not be saved. Please try again.');
    }
    // Stays outside the `try`, so that an error thrown by the parent is not reported as a failed
    // save.
    onAccept();
  });

  const openDocument = (documentId: string) =>
    openLink(`${WEB_SITE_ORIGIN}/en/legal/${encodeURIComponent(documentId)}`).catch(() =>
      setError('This document could not be opened. Please try again.'),
    );

  return (
    <AuthSheet
      visible={visible}
      title="Agreement & Privacy"
      onClose={onClose}
      footer={<AuthButton label="I Fully Agree & Accept" onPress={accept.run} disabled={!loaded} busy={accept.busy} />}
    >
      <ScrollView ref={texts} contentContainerStyle={styles.content} showsVerticalScrollIndicator={false}>
        {consentSegments.map((pieces, index) => {
          const heading = pieces[0]?.text ?? '';
          // The first piece decides: "Functional SDK" gives `functional` and so a switch, while
          // "Essential Terms:" gives nothing and is drawn as a paragraph.
          const choice = consentSwitches.get(heading);
          if (!choice) return <Paragraph key={index} pieces={pieces} onOpen={openDocument} />;
          return (
            <View key={index} style={styles.switch}>
              <Text style={[styles.paragraph, styles.heading, authStyles.flex]}>{heading}</Text>
              <Switch
                label={heading}
                on={choices[choice]}
                disabled={accept.busy}
                onChange={(on) => setChoices({ ...choices, [choice]: on })}
              />
            </View>
          );
        })}
        {error && (
          // scroll to it, because nobody would look for it below such long texts
          <View onLayout={() => texts.current?.scrollToEnd()}>
            <AuthNotice text={error} />
          </View>
        )}
      </ScrollView>
    </AuthSheet>
  );
}

/**
 * Headings without a switch. They must equal the text in `consentSegments` exactly, or they look
 * like normal text.
 */
const HEADINGS = ['Privacy Settings', 'Essential SDK'];

function Paragraph({ pieces, onOpen }: { pieces: ConsentPiece[]; onOpen: (documentId: string) => void }) {
  const isHeading = HEADINGS.includes(pieces[0]?.text ?? '');
  // Pieces carry no spaces of their own. One is added before each piece except the first and those
  // that begin with punctuation: "Essential Terms:", "Terms of Service", "," and "User Agreement"
  // become "Essential Terms: Terms of Service, User Agreement".
  return (
    <Text role={isHeading ? 'heading' : undefined} style={[styles.paragraph, isHeading && styles.heading]}>
      {pieces.map(({ text, documentId }, index) => (
        <Text key={index}>
          {index > 0 && !/^[,.;:]/.test(text) && ' '}
          {documentId ? (
            <Text role="link" onPress={() => onOpen(documentId)} style={[authStyles.link, styles.link]}>
              {text}
            </Text>
          ) : (
            text
          )}
        </Text>
      ))}
    </Text>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: 16, paddingBottom: 16, gap: 12 },
  paragraph: { ...authFonts.regular, fontSize: 14, lineHeight: 20, color: '#444444' },
  heading: { ...authFonts.semibold },
  link: { ...authFonts.medium },
  switch: { flexDirection: 'row', alignItems: 'center', gap: 16 },
});
