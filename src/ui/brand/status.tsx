/*
 * Three blocks that stand in for content: one while it loads, one after a failure and one for an
 * empty list. They share the same centred layout, so a page can swap one for another without a
 * jump in style. None keeps state or starts work; the buttons call the handlers that the page
 * passes in.
 */
import type { ReactElement } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { VelmoraButton } from '@/ui/brand/controls';
import { velmoraColors, velmoraSpacing } from '@/ui/brand/tokens';
import { MaterialIcon, type MaterialIconName } from '@/ui/MaterialIcon';

/** Shown in place of the content while there is none. */
export function VelmoraLoading({ label = 'Loading…' }) {
  return (
    <View role="progressbar" style={styles.block}>
      <ActivityIndicator size="large" color={velmoraColors.accentPressed} />
      <Text style={styles.title}>{label}</Text>
    </View>
  );
}

/**
 * All are optional: without any, the block shows the English title and a button with the English
 * retry text.
 */
type ErrorProps = {
  description?: string;
  retryLabel?: string;
  onRetry?: () => void;
  /** Another way on, below the first. */
  children?: ReactElement | false;
};

/** Its own words are in the language of the description, because some pages exist only in English. */
export function VelmoraError({ description = '', retryLabel, onRetry, children }: ErrorProps) {
  // One Chinese character anywhere in the description is enough for the Chinese title and button;
  // an empty description gives English. A `retryLabel` is used as it is, whatever the language.
  // `ERROR_TEXTS` is declared further down, which works because it is read only when the component
  // renders.
  const text = ERROR_TEXTS[/[\u4e00-\u9fff]/.test(description) ? 'zh' : 'en'];
  return (
    <View role="alert" aria-live="polite" style={styles.block}>
      <View aria-hidden style={styles.disc}>
        <MaterialIcon name="error-outline" size={28} color={velmoraColors.danger} />
      </View>
      <Text style={styles.title}>{text.title}</Text>
      {description !== '' && <Text style={styles.description}>{description}</Text>}
      <VelmoraButton onPress={() => onRetry?.()}>{retryLabel ?? text.retry}</VelmoraButton>
      {children}
    </View>
  );
}

/** Shown when a list has no entries. The action leads to something to do, such as "Start shopping". */
export function VelmoraEmpty({ title, description, icon = 'inbox', action }: EmptyProps) {
  return (
    <View aria-live="polite" style={styles.block}>
      <View style={[styles.disc, styles.emptyDisc]}>
        <MaterialIcon name={icon} size={28} color={velmoraColors.secondary} />
      </View>
      <Text style={styles.title}>{title}</Text>
      {description && <Text style={styles.description}>{description}</Text>}
      {action && <VelmoraButton onPress={action.onPress}>{action.label}</VelmoraButton>}
    </View>
  );
}

/**
 * Label and handler come as one object, so a button can’t be asked for without something to do.
 */
type EmptyProps = {
  title: string;
  description?: string;
  icon?: MaterialIconName;
  action?: { label: string; onPress(): void };
};

/**
 * In each pair the English text comes first and the Chinese second.
 */
const ERROR_TEXTS = texts({ title: ['Something went wrong', '出错了'], retry: ['Retry', '重试'] });

/**
 * The minimum height keeps short messages from collapsing to a thin strip. A disc is round because
 * its radius of 28 is half its size of 56; change them together. `emptyDisc` replaces only the
 * background, so it has to follow `disc` in the style list.
 */
const styles = StyleSheet.create({
  block: {
    minHeight: 280,
    padding: velmoraSpacing[6],
    gap: velmoraSpacing[3],
    alignItems: 'center',
    justifyContent: 'center',
  },
  disc: {
    width: 56,
    height: 56,
    borderRadius: 28,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: velmoraColors.dangerSoft,
  },
  emptyDisc: { backgroundColor: velmoraColors.surfacePressed },
  title: { fontSize: 16, fontWeight: '800', color: velmoraColors.ink, textAlign: 'center' },
  description: { fontSize: 13, lineHeight: 19, color: velmoraColors.secondary, textAlign: 'center' },
});
