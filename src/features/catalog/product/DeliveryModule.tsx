/*
 * Shows the way of a product in two steps, from the seller to the warehouse and from there to the
 * customer, followed by what the service fee covers. A drawn timeline runs beside the two texts,
 * and its line follows the measured height of the first one. Pressing the second step opens the
 * shipping page, and pressing the coverage list opens the published terms over this page. The
 * delivery data goes unchanged to DeliveryFacts.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { ProductDelivery } from '@/core/contracts/catalog';
import type { ContentRepository } from '@/core/contracts/content';
import { texts } from '@/core/rules/texts';
import { PublishedTerms } from '@/features/agreements/PublishedTerms';
import { DeliveryFacts } from '@/features/catalog/product/DeliveryFacts';
import { SecondStep } from '@/features/catalog/product/SecondStep';
import { section } from '@/features/catalog/product/section';
import { Image } from '@/platform/image';
import { commerceAssets } from '@/ui/assets/commerce';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

/**
 * Both are optional and only handed on: the delivery to DeliveryFacts, the repository to
 * PublishedTerms. Of the repository, nothing but getAgreement may be used here.
 */
type Props = { delivery?: ProductDelivery; contentRepository?: Pick<ContentRepository, 'getAgreement'> };

/** How a product reaches the customer: first our warehouse, then the customer's address. */
export function DeliveryModule({ delivery, contentRepository }: Props) {
  const text = useTexts(TEXTS);
  // PublishedTerms stays in the tree all the time and is told through "visible" whether to show.
  // It must call onClose when dismissed, or this state stays true and another press on the
  // coverage block changes nothing.
  const [termsOpen, setTermsOpen] = useState(false);
  // The height of the first step is known only after layout, so 82 is a first guess that keeps the
  // line from jumping much. onLayout replaces it, and does so again when the text grows, for
  // example with another language or font size. This can't run in a circle, because the line's
  // height has no effect on the height of the text.
  const [firstHeight, setFirstHeight] = useState(82);
  return (
    <View style={section.block}>
      <View style={styles.header}>
        <View style={styles.mark}>
          <Image source={commerceAssets.mark} contentFit="contain" style={styles.markPicture} />
        </View>
        <Image source={commerceAssets.wordmark} contentFit="contain" style={styles.wordmark} />
        <Text style={styles.service}>{text.service}</Text>
      </View>
      <View style={styles.steps}>
        <View style={styles.timeline}>
          <Image source={commerceAssets.firstStep} style={styles.dot} />
          <View style={[styles.connector, { height: firstHeight + 6 }]} />
          <SecondStep />
        </View>
        <View style={styles.texts}>
          <View style={styles.first} onLayout={({ nativeEvent }) => setFirstHeight(nativeEvent.layout.height)}>
            <Text style={styles.title}>{text.first}</Text>
            <DeliveryFacts delivery={delivery} />
          </View>
          <Pressable role="button" hitSlop={8} onPress={() => openPage('/shipping')}>
            <Text style={styles.title}>{text.second}</Text>
            <Text style={ui.muted}>{text.estimate}</Text>
          </Pressable>
        </View>
      </View>
      <Pressable role="button" onPress={() => setTermsOpen(true)} style={styles.coverage}>
        <Text style={styles.title}>{`${text.coverage} ›`}</Text>
        {text.covered.map((line) => (
          <View key={line} style={styles.line}>
            <Image source={commerceAssets.bullet} style={styles.bullet} />
            <Text style={styles.lineText}>{line}</Text>
          </View>
        ))}
      </Pressable>
      <PublishedTerms visible={termsOpen} onClose={() => setTermsOpen(false)} repository={contentRepository} />
    </View>
  );
}

/**
 * "covered" is a whole list for each language. Its lines also serve as React keys, so no line may
 * occur twice within one language. The "›" at the end is part of the text for "estimate", but the
 * component adds it for "coverage".
 */
const TEXTS = texts({
  service: ['Purchase on Your Behalf Service', '代购服务'],
  first: ['From Seller to Velmora Warehouse', '从卖家送往 Velmora 仓库'],
  second: ['Consolidate Package to Your Address', '合箱后寄往你的地址'],
  estimate: ['Shipping service & freight estimate ›', '集运服务与运费预估 ›'],
  coverage: ['Service Fee Coverage', '服务内容'],
  covered: [
    [
      'Purchase on your behalf and order follow-up',
      'Domestic shipping to the Velmora warehouse',
      'Warehouse inspection and product photos',
      'Returns subject to product and service terms',
      'Storage and consolidation services',
      'International shipping quoted separately',
    ],
    [
      '代为采购与跟进订单',
      '中国境内运输至 Velmora 仓库',
      '入库检查与商品拍照',
      '退换货按商品与服务条款办理',
      '仓储与合箱服务',
      '国际配送费用另行确认',
    ],
  ],
});

const { ink, accent, border } = commerceColors;

/**
 * The timeline only fits the texts if these numbers change together. The second mark starts at 2 +
 * 16 + (height + 6), the second title at height + 22. With a height of 82 that is 106 and 104, so
 * the mark sits 2 below the top of its title, just like the first one. Changing the gap of
 * "texts", the size of "dot" or the padding of "timeline" means adapting the 6 in the connector's
 * height.
 */
const styles = StyleSheet.create({
  header: { paddingBottom: 12, gap: 6, flexDirection: 'row', alignItems: 'center', borderBottomWidth: 1, borderColor: border },
  mark: { width: 28, height: 28, alignItems: 'center', justifyContent: 'center', borderRadius: 14, backgroundColor: accent },
  markPicture: { width: 20, height: 20 },
  wordmark: { width: 72, height: 28 },
  service: { flex: 1, ...commerceFonts.semibold, fontSize: 14, lineHeight: 20, color: ink, textAlign: 'right' },
  steps: { paddingVertical: 16, gap: 8, flexDirection: 'row' },
  timeline: { width: 16, paddingTop: 2, alignItems: 'center' },
  dot: { width: 16, height: 16 },
  connector: { width: 2, backgroundColor: ink },
  texts: { flex: 1, gap: 22 },
  first: { gap: 8 },
  title: { ...commerceFonts.semibold, fontSize: 14, lineHeight: 20, color: ink },
  coverage: { paddingTop: 12, gap: 4, borderTopWidth: 1, borderColor: border },
  line: { gap: 6, flexDirection: 'row' },
  bullet: { width: 16, height: 18 },
  lineText: { flex: 1, ...commerceFonts.regular, fontSize: 12, lineHeight: 18, color: ink },
});
