/*
 * Loads one after-sales request by the id in the page's parameters and shows its status, product,
 * reason, description and refund. The screen handles loading and failure, and `Details` only ever
 * gets a loaded request. The product picture is loaded separately afterwards, so a slow or failed
 * lookup doesn't hold back the rest. The texts for the next step are chosen from the status,
 * unless the customer has something to send back.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { mobileRepositories } from '@/backend/app/repositories';
import type { AfterSaleRepository, AfterSaleRequest, AfterSaleStatus } from '@/core/contracts/afterSale';
import type { CatalogRepository } from '@/core/contracts/catalog';
import { writeDate } from '@/core/rules/dates';
import { afterSaleMoney, asShown, title } from '@/features/account/afterSales/afterSaleParts';
import { ActionBar } from '@/features/account/afterSales/ActionBar';
import { findProduct } from '@/features/account/afterSales/findProduct';
import { Image } from '@/platform/image';
import { VelmoraCard } from '@/ui/brand/controls';
import { VelmoraError } from '@/ui/brand/status';
import { velmoraColors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { VelmoraHeader } from '@/ui/brand/VelmoraHeader';
import { VelmoraScreen } from '@/ui/brand/VelmoraScreen';
import { VelmoraSubHeader } from '@/ui/brand/VelmoraSubHeader';
import { Column } from '@/ui/Column';
import { useLoad } from '@/ui/hooks/useLoad';
import { useParams } from '@/ui/hooks/useParams';
import { Loaded } from '@/ui/Loaded';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { resolveProductImageSource } from '@/ui/productImages';

/**
 * Both default to the repositories of the app. Only `get` and `list` are needed, so a small object
 * can stand in for either.
 */
type Props = { repository?: Pick<AfterSaleRepository, 'get'>; catalog?: Pick<CatalogRepository, 'list'> };

/** One refund or return. The page exists only in English. */
export function AfterSaleDetailScreen({
  repository = mobileRepositories.afterSale,
  catalog = mobileRepositories.catalog,
}: Props) {
  // A missing parameter becomes an empty id, which the loader and the failure text both test for.
  const { id = '' } = useParams('id');
  const request = useLoad(['after-sale', id], async () => {
    // Thrown inside the loader, so that a missing id takes the same way to the failure view as a
    // failed request, and the repository is never asked for an empty id.
    if (!id) throw new Error('NO_ID');
    return asShown(await repository.get(id));
  });
  const reason = id ? 'Unable to load this after-sales request.' : 'No after-sales request was selected.';
  // It brings its own header with a way back, because the header of the loaded page is part of
  // `Details`.
  const failure = (
    <>
      <VelmoraHeader back title="Request detail" />
      <VelmoraError description={reason} onRetry={request.retry} />
    </>
  );
  // The action bar appears only once there is a request, so it isn't shown while the first load
  // runs or after that load has failed.
  return (
    <VelmoraScreen dock={request.data && <ActionBar />}>
      <Loaded of={request} loading="Loading request…" failure={failure}>
        {(loaded) => <Details request={loaded} catalog={catalog} />}
      </Loaded>
    </VelmoraScreen>
  );
}

/**
 * Reads everything from the request and passes the catalog on for the picture alone. The reason is
 * worded by `title`, except for 'damaged', which has a text of its own.
 */
const Details = ({ request, catalog }: { request: AfterSaleRequest; catalog: Pick<CatalogRepository, 'list'> }) => (
  <>
    <VelmoraSubHeader title="After-sales Request Detail" />
    <VelmoraCard>
      <View style={styles.line}>
        <Labelled label="Request No.">{request.requestNo}</Labelled>
        <Labelled label="Linked Product Order">{request.orderNo}</Labelled>
        <MaterialIcon name="chevron-right" size={20} color={velmoraColors.muted} />
      </View>
      <View style={[styles.line, styles.columns]}>
        <Column word={110}>
          <View style={styles.status}>
            <MaterialIcon name="schedule" size={16} color={velmoraColors.ink} />
            <Text style={styles.statusText}>{title(request.status)}</Text>
          </View>
          <Text style={styles.detail}>{`Submitted on ${momentOf(request)}`}</Text>
        </Column>
        {/* the longest text gets a line of its own */}
        <Column word={request.isReturning ? 260 : 130} style={styles.notice}>
          <MaterialIcon name="info-outline" size={16} color={velmoraColors.info} />
          <Text style={[styles.detail, styles.grow]}>{nextStep(request)}</Text>
        </Column>
      </View>
    </VelmoraCard>
    <VelmoraCard>
      <Product request={request} catalog={catalog} />
      <View style={[styles.line, styles.divided]}>
        <Text style={[styles.detail, styles.label]}>Reason</Text>
        <Text style={styles.value}>{request.reason === 'damaged' ? 'Item Damaged' : title(request.reason)}</Text>
      </View>
    </VelmoraCard>
    <VelmoraCard>
      <Text role="heading" style={styles.value}>
        Description
      </Text>
      <Text style={styles.text}>{request.description}</Text>
      <Text style={styles.detail}>Evidence (0)</Text>
      <Tile />
    </VelmoraCard>
    <VelmoraCard>
      <View style={styles.line}>
        <View style={styles.money}>
          <MaterialIcon name="payments" size={22} color={velmoraColors.ink} />
        </View>
        <View>
          <Text style={styles.detail}>Requested refund</Text>
          <Text style={styles.refund}>{afterSaleMoney(request.refundMinor, request.currency)}</Text>
        </View>
      </View>
    </VelmoraCard>
  </>
);

/** The zone is named, because the other dates are in that of the phone. */
function momentOf({ createdAt }: AfterSaleRequest): string {
  const moment = writeDate(createdAt, 'Jul 6 2026, 16:05', 'en', 'UTC');
  // When the date can't be written, the raw string is shown without the suffix, as it may name a
  // zone itself.
  return moment ? `${moment} UTC` : createdAt;
}

// an item that is missing can't be sent back
const nextStep = ({ status, isReturning, reason }: AfterSaleRequest): string =>
  isReturning && reason !== 'missing_item' ? RETURNING : NEXT_STEPS[status];

/**
 * Replaces the text of the status, whatever that is. An approved return of a damaged item shows
 * this, while an approved request for a missing item shows the approved text even when
 * `isReturning` is set.
 */
const RETURNING =
  'The return is accepted. If the item is in our warehouse, you don’t need to do anything. If you have it at home, send it to the address in your messages. The refund goes to your wallet when the item is back.';

/**
 * The record covers the whole status type, so a new status doesn't compile until it has a text
 * here.
 */
const NEXT_STEPS: Record<AfterSaleStatus, string> = {
  requested: 'We will review your request within 1–2 business days.',
  approved: 'We accepted your request. The refund goes to your wallet.',
  refunded: 'The refund is in your wallet.',
  rejected: 'We could not accept your request. Support can tell you why.',
  closed: 'This request is closed.',
};

/**
 * Shows the picture, the title and, if known, the unit price of the item. The picture in the
 * request comes first, and the catalog is searched by title only when the request has none.
 */
function Product({ request, catalog }: { request: AfterSaleRequest; catalog: Pick<CatalogRepository, 'list'> }) {
  // An undefined price hides the whole price column, but a price of 0 is still shown.
  const { lineTitle, imageUrl, unitPriceMinor, currency } = request;
  // The key names both values that the loader reads, so another item doesn't share its result. The
  // error isn't used: without a product, whether still loading, not found or failed, the
  // placeholder stays.
  const { data: product } = useLoad(['after-sale product', lineTitle, imageUrl], async () =>
    imageUrl ? { imageUrl, imageKey: '' } : findProduct(catalog, lineTitle),
  );
  return (
    <View style={styles.line}>
      {product ? (
        <Image
          accessibilityLabel={lineTitle}
          source={resolveProductImageSource(product.imageUrl, product.imageKey)}
          contentFit="cover"
          style={styles.tile}
        />
      ) : (
        <Tile />
      )}
      <Text style={[styles.value, styles.grow]}>{lineTitle}</Text>
      {unitPriceMinor !== undefined && (
        <View style={styles.price}>
          <Text style={styles.detail}>Unit Price</Text>
          <Text style={styles.value}>{afterSaleMoney(unitPriceMinor, currency)}</Text>
        </View>
      )}
    </View>
  );
}

/**
 * Takes an equal share of its line: two of them split what the icon and the gaps leave over.
 */
const Labelled = ({ label, children }: { label: string; children: ReactNode }) => (
  <View style={styles.grow}>
    <Text style={styles.detail}>{label}</Text>
    <Text style={styles.value}>{children}</Text>
  </View>
);

/**
 * Stands in for a picture, both for the product and under the evidence heading.
 */
const Tile = () => (
  <View style={[styles.tile, styles.noImage]}>
    <MaterialIcon name="image-not-supported" size={24} color={velmoraColors.muted} />
  </View>
);

/**
 * The picture and its placeholder share this size, so the row doesn't jump when the picture
 * arrives.
 */
const TILE = 68;

/**
 * `label` takes at least 35% of the line, for example 105 of 300. As `divided` lets the line wrap,
 * a long reason moves below the label instead of squeezing it.
 */
const styles = StyleSheet.create({
  line: { gap: 12, flexDirection: 'row', alignItems: 'center' },
  columns: { flexWrap: 'wrap' },
  grow: { flex: 1 },
  label: { flex: 1, minWidth: '35%' },
  divided: { paddingTop: 12, flexWrap: 'wrap', borderTopWidth: 1, borderTopColor: velmoraColors.border },
  detail: { fontSize: 12, lineHeight: 17, color: velmoraColors.secondary },
  value: { ...velmoraTypography.body, fontWeight: '700', color: velmoraColors.ink },
  text: { ...velmoraTypography.body, color: velmoraColors.ink },
  status: {
    marginBottom: 6,
    paddingVertical: 4,
    paddingHorizontal: 10,
    gap: 4,
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    borderRadius: velmoraRadius.full,
    backgroundColor: velmoraColors.accentSoft,
  },
  statusText: { ...velmoraTypography.label, fontWeight: '800', color: velmoraColors.ink },
  notice: {
    padding: 10,
    gap: 6,
    flexDirection: 'row',
    borderRadius: velmoraRadius.lg,
    backgroundColor: velmoraColors.infoSoft,
  },
  tile: { width: TILE, height: TILE, borderRadius: velmoraRadius.lg },
  noImage: { alignItems: 'center', justifyContent: 'center', backgroundColor: velmoraColors.surfacePressed },
  price: { alignItems: 'flex-end' },
  money: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: velmoraRadius.lg,
    backgroundColor: velmoraColors.accent,
  },
  refund: { ...velmoraTypography.title, color: velmoraColors.ink },
});
