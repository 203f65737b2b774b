/*
 * Shows one help article, found by the slug in the route, with related articles and a button to
 * support. The article and the list of articles load side by side, and Loaded decides when there
 * is an article to draw. The list feeds just the related card, so its delay or failure leaves the
 * article readable. Article and Related get plain data and load nothing themselves.
 */
import { isNotFound } from '@/core/rules/failure';
import { StyleSheet, Text, View } from 'react-native';
import { mobileRepositories } from '@/backend/app/repositories';
import type { ContentRepository, HelpArticle } from '@/core/contracts/content';
import { writeDate } from '@/core/rules/dates';
import { HelpRow, helpStyles, openSupport } from '@/features/help/helpParts';
import { VelmoraButton, VelmoraCard } from '@/ui/brand/controls';
import { velmoraColors, velmoraTypography } from '@/ui/brand/tokens';
import { VelmoraHeader } from '@/ui/brand/VelmoraHeader';
import { VelmoraScreen } from '@/ui/brand/VelmoraScreen';
import { useLoad } from '@/ui/hooks/useLoad';
import { useParams } from '@/ui/hooks/useParams';
import { useLanguage } from '@/ui/hooks/useTexts';
import { Loaded } from '@/ui/Loaded';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

type Props = { repository?: Pick<ContentRepository, 'getArticleBySlug' | 'listArticles'> };

/**
 * The open article is taken out before the cut to this number, so it does not cost a place. With
 * five articles loaded and the open one second, four remain; cutting first would leave three.
 */
const MOST_RELATED = 4;

/** A help article in the customer's language. */
export function HelpArticleScreen({ repository = mobileRepositories.content }: Props) {
  const { slug = '' } = useParams('slug');
  const locale = useLanguage();
  const article = useLoad(['help article', locale, slug], () => repository.getArticleBySlug(slug, locale), { isPublic: true });
  // This key equals the one the help center builds for an empty search, so both must ask for the
  // same list: the locale and no search. The error is not read; missing data becomes an empty
  // list.
  const others = useLoad(['help articles', locale, ''], () => repository.listArticles({ locale }), { isPublic: true });
  // Picked on every render, also while there is no error. A not-found error reads as unavailable,
  // and other errors read as a failed load.
  const failure = isNotFound(article.error) ? 'This help article is unavailable.' : 'This help article could not be loaded.';
  return (
    <VelmoraScreen contentContainerStyle={styles.page}>
      <VelmoraHeader />
      <Loaded of={article} loading="Loading article…" failure={failure}>
        {(shown) => (
          <>
            <Article article={shown} />
            <Related articles={(others.data ?? []).filter(({ id }) => id !== shown.id).slice(0, MOST_RELATED)} />
            <VelmoraCard title="Still need help?">
              <Text style={helpStyles.text}>Our support team is ready to help.</Text>
              <VelmoraButton onPress={openSupport}>Live Chat</VelmoraButton>
            </VelmoraCard>
          </>
        )}
      </Loaded>
    </VelmoraScreen>
  );
}

/**
 * Without a written date the line falls back to plain "Help Center". Places serve as keys because
 * sections, paragraphs and bullets carry no id here; that suits rows that hold no state.
 */
function Article({ article: { title, publishedAt, summary, sections } }: { article: HelpArticle }) {
  // it has no time, so it is the same day everywhere
  const updated = writeDate(publishedAt, 'July 6, 2026', 'en', 'UTC');
  return (
    <>
      <Pressable role="button" onPress={() => openPage('/help-center')} style={styles.back}>
        <MaterialIcon name="arrow-back" size={18} color={velmoraColors.ink} />
        <Text style={styles.backText}>Help Center</Text>
      </Pressable>
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      <Text style={styles.date}>{updated ? `Help Center · Updated ${updated}` : 'Help Center'}</Text>
      <Text style={helpStyles.text}>{summary}</Text>
      {sections.filter(hasText).map(({ heading, paragraphs, bullets = [] }, index) => (
        <VelmoraCard key={index} title={heading}>
          {paragraphs.map((paragraph, place) => (
            <Text key={place} selectable style={styles.text}>
              {paragraph}
            </Text>
          ))}
          {bullets.map((bullet, place) => (
            <View key={place} style={styles.bullet}>
              <View style={styles.dot} />
              <Text selectable style={[styles.text, styles.grow]}>
                {bullet}
              </Text>
            </View>
          ))}
        </VelmoraCard>
      ))}
    </>
  );
}

/** Sections with nothing but pictures or links would be empty cards here. */
const hasText = ({ heading, paragraphs, bullets = [] }: HelpArticle['sections'][number]) =>
  Boolean(heading) || paragraphs.length + bullets.length > 0;

/**
 * An empty list gives false, which React draws as nothing. A bare articles.length would give 0,
 * which React Native cannot draw outside a Text.
 */
const Related = ({ articles }: { articles: HelpArticle[] }) =>
  articles.length > 0 && (
    <VelmoraCard title="Related articles">
      {articles.map(({ id, slug, title }) => (
        <HelpRow
          key={id}
          icon="description"
          title={title}
          numberOfLines={2}
          onPress={() => openPage({ pathname: '/blog/[slug]', params: { slug } })}
        />
      ))}
    </VelmoraCard>
  );

const { accent, ink, muted } = velmoraColors;

const styles = StyleSheet.create({
  page: { gap: 12 },
  back: { minHeight: 44, gap: 6, flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start' },
  backText: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: ink },
  title: { ...velmoraTypography.heading, lineHeight: 29, color: ink },
  date: { fontSize: 12, lineHeight: 17, color: muted },
  text: { ...velmoraTypography.body, lineHeight: 21, color: ink },
  bullet: { gap: 10, flexDirection: 'row' },
  dot: { width: 6, height: 6, marginTop: 8, borderRadius: 3, backgroundColor: accent },
  grow: { flex: 1 },
});
