/*
 * Lets the customer find help by typing, by tapping a topic or by browsing, and leads on to
 * support and policies. The typed text is the one state behind the search: the field and the topic
 * cards both set it, and its trimmed form goes into the load key and the request. Submitting or
 * tapping a topic also scrolls to the results, using a position that the results heading reports
 * on layout. Articles and support channels load separately, so a failure of one leaves the other
 * usable.
 */
import { useRef, useState } from 'react';
import { type ScrollViewInstance, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { mobileRepositories } from '@/backend/app/repositories';
import type { ContentRepository, HelpArticle, SupportChannel } from '@/core/contracts/content';
import { HelpRow, helpStyles, openSupport } from '@/features/help/helpParts';
import { supportHref } from '@/features/help/supportLinks';
import { openLink } from '@/platform/browser';
import { Image } from '@/platform/image';
import { VELMORA_MASCOT_SOURCE } from '@/ui/assets/brand';
import { VelmoraButton, VelmoraCard } from '@/ui/brand/controls';
import { VelmoraError, VelmoraLoading } from '@/ui/brand/status';
import { velmoraColors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { VelmoraHeader } from '@/ui/brand/VelmoraHeader';
import { VelmoraScreen } from '@/ui/brand/VelmoraScreen';
import { LinkButton } from '@/ui/commerce/controls';
import { useLoad } from '@/ui/hooks/useLoad';
import { useLanguage } from '@/ui/hooks/useTexts';
import { MaterialIcon, type MaterialIconName } from '@/ui/MaterialIcon';
import { openPage, type Path } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';
import { SearchInput } from '@/ui/SearchInput';

type Props = { repository?: Pick<ContentRepository, 'listArticles' | 'getSupportChannels'> };

/** Help articles with a search, the support and all policies. The articles are in the customer's language. */
export function HelpCenterScreen({ repository = mobileRepositories.content }: Props) {
  const locale = useLanguage();
  const [typed, setTyped] = useState('');
  // The trimmed text goes to the key and the request, so "buy" and "buy " are one search, while
  // the field keeps the space that was typed.
  const search = typed.trim();
  // Spreading an empty string adds no property, so an empty search asks with { locale } alone, and
  // "buy" asks with { locale, search: 'buy' }.
  const load = () => repository.listArticles({ locale, ...(search && { search }) });
  const articles = useLoad(['help articles', locale, search], load, { keepOnNewKey: true, isPublic: true });
  // A failure here is not shown: without data the channel list is empty and the support card stays
  // away.
  const channels = useLoad(['support channels'], () => repository.getSupportChannels(), { isPublic: true });
  const page = useRef<ScrollViewInstance>(null);
  // A ref and not state, as a new position matters at the next scroll and need not draw the page
  // again. onLayout measures y from the parent view, so wrapping the results heading in another
  // View would spoil the scroll target.
  const resultsTop = useRef(0);
  const { top } = useSafeAreaInsets();
  // Stops short of the heading by the top inset and 8 points more, so that it does not end up
  // under the status bar. With the heading at 900 and an inset of 47, y is 845.
  const showResults = () => page.current?.scrollTo({ y: resultsTop.current - top - 8, animated: true });
  return (
    <VelmoraScreen scroller={page} contentContainerStyle={styles.page}>
      <VelmoraHeader />
      <Hero typed={typed} onType={setTyped} onSearch={showResults} />
      <Text role="heading" style={helpStyles.heading}>
        Browse help by topic
      </Text>
      <View style={styles.topics}>
        {TOPICS.map((topic) => (
          <TopicCard
            key={topic.title}
            {...topic}
            onPress={() => {
              // The query goes through the same state as typing, so the field shows it and Clear
              // removes it.
              setTyped(topic.query);
              // This need not wait for the new articles: the results heading lies above them, so
              // its position does not depend on them.
              showResults();
            }}
          />
        ))}
      </View>
      <View onLayout={({ nativeEvent }) => (resultsTop.current = nativeEvent.layout.y)} style={styles.line}>
        <Text role="heading" style={[helpStyles.heading, styles.grow]}>
          {typed ? 'Search results' : 'Popular articles'}
        </Text>
        {typed !== '' && <LinkButton label="Clear" onPress={() => setTyped('')} />}
      </View>
      {articles.failed ? (
        <VelmoraError description="Unable to load the help center." onRetry={articles.retry} />
      ) : (
        <Articles articles={articles.data} />
      )}
      <Support channels={channels.data ?? []} />
      <VelmoraCard title="Policies">
        {POLICIES.map(({ title, path }) => (
          <HelpRow key={path} icon="description" title={title} onPress={() => openPage(path)} />
        ))}
      </VelmoraCard>
      <Text style={styles.closing}>
        We&apos;re committed to making your shopping and shipping experience simple, safe and reliable.
      </Text>
    </VelmoraScreen>
  );
}

type HeroProps = { typed: string; onType(text: string): void; onSearch(): void };

/**
 * Holds no text of its own: the screen owns the value, and the field reports each change and the
 * submit back to it.
 */
const Hero = ({ typed, onType, onSearch }: HeroProps) => (
  <View style={styles.hero}>
    <View style={styles.welcome}>
      <View style={styles.grow}>
        <Text role="heading" style={styles.title}>
          How can we help?
        </Text>
        <Text style={helpStyles.text}>Find answers and get support for your Velmora experience.</Text>
      </View>
      <Image aria-hidden source={VELMORA_MASCOT_SOURCE} contentFit="contain" style={styles.mascot} />
    </View>
    <View style={styles.field}>
      <MaterialIcon name="search" size={20} color={velmoraColors.muted} />
      <SearchInput
        aria-label="Search help"
        placeholder="Search for help articles, topics or questions..."
        placeholderTextColor={velmoraColors.muted}
        value={typed}
        onChangeText={onType}
        onSubmitEditing={onSearch}
        style={styles.input}
      />
    </View>
    <VelmoraButton onPress={openSupport}>Contact support</VelmoraButton>
  </View>
);

/**
 * The query is what a tap puts into the search field. The title also serves as the list key and
 * must stay unique.
 */
type Topic = { title: string; text: string; icon: MaterialIconName; query: string };

function TopicCard({ title, text, icon, onPress }: Topic & { onPress(): void }) {
  const { fontScale, width } = useWindowDimensions();
  // Two cards of 46% leave 8% of the row for the gap, and flexGrow fills what remains. Larger
  // fonts raise the limit: at scale 1 a window 390 wide gets two columns, but at 1.3 the limit is
  // 494 and each card takes a full row.
  const flexBasis = width < 380 * fontScale ? '100%' : '46%';
  return (
    <Pressable role="button" aria-label={title} aria-valuetext={text} onPress={onPress} style={[styles.topic, { flexBasis }]}>
      <MaterialIcon name={icon} size={24} color={velmoraColors.ink} />
      <View style={styles.grow}>
        <View style={styles.line}>
          <Text style={[styles.topicTitle, styles.grow]}>{title}</Text>
          <MaterialIcon name="chevron-right" size={16} color={velmoraColors.muted} />
        </View>
        <Text style={styles.topicText}>{text}</Text>
      </View>
    </Pressable>
  );
}

/**
 * Undefined and empty differ here: no data yet shows the loader, while an empty list says that
 * nothing matched. A failed load does not get this far, because the screen draws the error
 * instead.
 */
function Articles({ articles }: { articles?: HelpArticle[] }) {
  if (!articles) return <VelmoraLoading label="Loading help articles…" />;
  return (
    <VelmoraCard>
      {articles.length === 0 && (
        <View aria-live="polite">
          <Text style={styles.topicTitle}>No matching articles</Text>
          <Text style={helpStyles.text}>Try a broader search term.</Text>
        </View>
      )}
      {articles.map(({ id, slug, title }) => (
        <HelpRow
          key={id}
          icon="article"
          title={title}
          label={`Open ${title}`}
          onPress={() => openPage({ pathname: '/help-center/[slug]', params: { slug } })}
        />
      ))}
    </VelmoraCard>
  );
}

function Support({ channels }: { channels: SupportChannel[] }) {
  // Without channels the whole card goes, its chat button included; the button in the hero still
  // leads to support.
  if (channels.length === 0) return null;
  // A channel for which supportHref gives no link does nothing when tapped.
  const open = (channel: SupportChannel) => {
    const href = supportHref(channel);
    // a phone without an app for this link does nothing
    if (href) openLink(href).catch(() => {});
  };
  // The visible title joins label and value, while a screen reader gets them apart: "Contact" with
  // the label as the name, and the value on its own.
  return (
    <VelmoraCard title="Still need help?">
      <Text style={helpStyles.text}>Our support team is here for you.</Text>
      {channels.map((channel) => (
        <HelpRow
          key={channel.id}
          icon="phone"
          title={`${channel.label} · ${channel.value}`}
          label={`Contact ${channel.label}`}
          value={channel.value}
          onPress={() => open(channel)}
        />
      ))}
      <VelmoraButton onPress={openSupport}>Start live chat</VelmoraButton>
    </VelmoraCard>
  );
}

/**
 * The cards stand in this order. Two topics share the query 'warehouse', so the query could not
 * serve as the key.
 */
const TOPICS: Topic[] = [
  { title: 'Getting started', text: 'New to Velmora? Learn the basics.', icon: 'rocket-launch', query: 'beginner' },
  { title: 'Buying', text: 'How to buy from Chinese stores.', icon: 'shopping-bag', query: 'buy' },
  { title: 'Forwarding', text: 'Domestic delivery to our warehouse.', icon: 'local-shipping', query: 'warehouse' },
  { title: 'Warehouse & QC', text: 'Storage, inspection and quality check.', icon: 'inventory-2', query: 'warehouse' },
  { title: 'Consolidation', text: 'Combine items, reduce shipping costs.', icon: 'layers', query: 'consolidate' },
  { title: 'Shipping', text: 'International shipping and delivery.', icon: 'flight', query: 'shipping' },
  { title: 'Wallet & Payments', text: 'Top up, payments and refunds.', icon: 'account-balance-wallet', query: 'pay' },
  { title: 'After-sales', text: 'Returns, refunds and dispute support.', icon: 'verified-user', query: 'returns' },
];

/**
 * The path is both the target and the key of a row, so it can be listed just once.
 */
const POLICIES: { title: string; path: Path }[] = [
  { title: 'Terms of service', path: '/terms' },
  { title: 'Privacy', path: '/privacy' },
  { title: 'Returns and refunds', path: '/returns-refunds' },
  { title: 'Cancellation', path: '/cancellation-policy' },
  { title: 'Payment and fees', path: '/payment-fees' },
  { title: 'Product sourcing', path: '/product-sourcing' },
  { title: 'Shipping', path: '/shipping-policy' },
  { title: 'Prohibited items', path: '/terms/prohibited' },
  { title: 'About Velmora', path: '/about' },
];

const { borderStrong, ink, muted, secondary, surface } = velmoraColors;

/**
 * In line and topic rows, grow gives the text the free width and so pushes Clear or the chevron to
 * the right edge. The heights of field and topic are minimums, so larger fonts can make them
 * taller instead of being cut off.
 */
const styles = StyleSheet.create({
  page: { gap: 16 },
  grow: { flex: 1 },
  hero: { gap: 12 },
  welcome: { gap: 12, flexDirection: 'row', alignItems: 'center' },
  title: { ...velmoraTypography.heading, color: ink },
  mascot: { width: 96, height: 96 },
  field: {
    minHeight: 48,
    paddingHorizontal: 14,
    gap: 8,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: borderStrong,
    borderRadius: velmoraRadius.full,
    backgroundColor: surface,
  },
  input: { fontSize: 14, color: ink },
  topics: { gap: 8, flexDirection: 'row', flexWrap: 'wrap' },
  topic: {
    flexGrow: 1,
    minHeight: 76,
    padding: 12,
    gap: 10,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: velmoraColors.border,
    borderRadius: velmoraRadius.card,
    backgroundColor: surface,
  },
  topicTitle: { fontSize: 14, lineHeight: 19, fontWeight: '700', color: ink },
  topicText: { fontSize: 12, lineHeight: 16, color: secondary },
  line: { flexDirection: 'row', alignItems: 'center' },
  closing: { padding: 16, fontSize: 12, lineHeight: 18, color: muted, textAlign: 'center' },
});
