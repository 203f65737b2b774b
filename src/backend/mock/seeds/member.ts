// The customer's affiliate account and browsing history.
import type { AffiliateCommission, AffiliateDashboard } from '@/core/contracts/affiliate';
import type { ProductView } from '@/core/contracts/memberActivity';

/**
 * The totals are typed in by hand and must agree with the commissions below: freight 12000 + 18000
 * = 30000, and commission 720 + 1080 = 1800, which is 6% of the freight. That 1800 is also the sum
 * of pending 0, available 1200 and withdrawn 600. The referral code appears again inside the URL.
 */
export const AFFILIATE_DASHBOARD: AffiliateDashboard = {
  referralCode: 'VELMORA88',
  referralUrl: 'https://shop.velmora.example/register?ref=VELMORA88',
  level: 'partner',
  points: 680,
  invitedUsers: 2,
  orderedUsers: 2,
  totalOrders: 2,
  totalFreightMinor: 30000,
  totalCommissionMinor: 1800,
  pendingCommissionMinor: 0,
  availableCommissionMinor: 1200,
  withdrawnCommissionMinor: 600,
  version: 1,
};

/** Newest first, like the product views. */
export const AFFILIATE_COMMISSIONS: AffiliateCommission[] = [
  {
    id: 'affiliate_002',
    orderNo: 'PO-REF-002',
    referredEmail: 'felix@example.com',
    freightMinor: 12000,
    commissionMinor: 720,
    status: 'settled',
    createdAt: '2026-07-17T09:10:00.000Z',
  },
  {
    id: 'affiliate_001',
    orderNo: 'PO-REF-001',
    referredEmail: 'nora@example.com',
    freightMinor: 18000,
    commissionMinor: 1080,
    status: 'settled',
    createdAt: '2026-07-16T08:20:00.000Z',
  },
];

/**
 * One entry stands for one product, with repeated views in viewCount: product_001 was seen twice
 * but is listed once.
 */
export const PRODUCT_VIEWS: ProductView[] = [
  { id: 'view_002', productId: 'product_002', viewedAt: '2026-07-18T02:20:00.000Z', viewCount: 1 },
  { id: 'view_001', productId: 'product_001', viewedAt: '2026-07-17T09:30:00.000Z', viewCount: 2 },
];
