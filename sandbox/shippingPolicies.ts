// The policies behind the page about shipping. The app contains a summary of version 1, and the hashes of these texts:
// after a change here, read the summary again and store the new hashes there.
import type { PolicyText } from './policies';

/**
 * Holds the full policy texts on storage, consolidation and shipping, each in English and Chinese
 * under a fixed code. The code only stores text: no fee or deadline is calculated from it. Both
 * languages have the same sections in the same order and repeat the same figures, such as 30 days
 * as 720 hours and 180 days as 4,320 hours, so a change belongs in both. The bodies are template
 * literals, so line breaks and leading spaces are part of the text, and indenting a line would
 * change it. The support answers in staff.ts state the storage terms again in their own words.
 */
export const SHIPPING_POLICIES: PolicyText[] = [
  {
    code: 'VLM-WHS-013',
    title: { en: 'Warehouse Storage and Storage Fees', zh: '仓储与仓储费' },
    body: {
      en: `## Free Storage

Storage is free for 30 days. These 720 continuous hours begin at the valid start of storage, after you have actively confirmed the current Quality Control (QC) package. The arrival of your goods does not start them, and neither does your silence.

## Paid Storage

After the free period, the target rate is 1% of the item’s Merchandise Purchase Price for each paid storage day. We charge it only by a calculation rule that was reviewed and shown to you, and only as far as the law allows. While it is open how a part of a day counts, nothing accrues.

## The Limit

Goods stay for 180 days (4,320 hours) at most, the free period included. Where the law or your order gives you more, that applies.

## At the Limit

We write to you 30, 7 and 1 days before. Goods that nobody has shipped or returned by then can’t be shipped any more.`,
      zh: `## 免费仓储

仓储免费期为 30 天。这连续 720 小时自有效仓储开始时间起计算，前提是您已主动确认当前质检（QC）资料。商品到仓或您未操作，均不会开始计时。

## 付费仓储

免费期后，目标费率为相关商品购买价的每日 1%。我们仅按已审查并向您披露的计算规则收费，并受适用法律限制。不足一天如何计费尚未明确时，不产生费用。

## 存放上限

商品最长可存放 180 天（4,320 小时），包含免费期。法律或您的订单另有更有利规定时，从其规定。

## 到达上限

我们会在到期前 30 天、7 天和 1 天通知您。届时仍未发货或退回的商品将无法再发货。`,
    },
  },
  {
    code: 'VLM-CON-014',
    title: { en: 'Consolidation, Packaging and Shipping Instructions', zh: '合包、包装与发货指令' },
    body: {
      en: `## One Parcel from Many

Select stored goods that can travel together, and we propose one parcel. What you leave out stays in storage, and its clock goes on as before. Selecting goods alone authorises no charge, no insurance and no shipment.

## Packaging

One outer packaging is included. Extra services need a choice of their own, and you see their price before.

## The Quote

We measure and weigh the packed parcel. The quote names the destination, the carrier, every charge, the customs terms and the insurance that you chose. Nothing leaves before you have confirmed and paid it.

## Holds

Goods with an open question about their quality or safety wait until it is settled. The rest can go ahead.`,
      zh: `## 合并包裹

选择可以一起寄送的在仓商品，由我们提出一个合包方案。未选择的商品继续存放，原有仓储计时不变。仅勾选商品，不代表授权收费、购买保险或发货。

## 包装

已包含一种外包装。额外服务需要您单独选择，并事先显示价格。

## 报价

我们会测量并称重打包后的包裹。报价列明目的地、承运商、各项费用、海关条款及您选择的保险。在您确认并付款之前，包裹不会发出。

## 暂停事项

存在质量或安全疑问的商品需等待处理完成，其他商品可先行发货。`,
    },
  },
  {
    code: 'VLM-SHP-015',
    title: { en: 'International Shipping and Delivery', zh: '国际运输与配送' },
    body: {
      en: `## Who Ships

Orvik Global Limited arranges eligible shipments through the carrier that you select. This covers accepted procurement orders. It is not a forwarding service for goods that you have bought elsewhere by yourself.

## Price

International freight is separate from procurement. It follows the final packed weight and size, by the carrier’s published volumetric formula and rounding, the route, and the charges that we show. Handling that is included is not charged again.

## Limits and Additional Charges

The destination and the carrier decide which goods, weights and sizes are possible. Charges for remote areas, large parcels, storage and optional services are named one by one.

## Customs and Tax

Usually you pay duties and taxes on arrival (DAP). Duties paid in advance (DDP) and insurance are offered only where they are verified for the route, and never included by themselves.

## Time

After you have confirmed the quote and paid, we aim to begin packing and handing over within 24 continuous hours. This is no promise of dispatch or delivery within 24 hours. Each quote names the days that the route usually takes; they are an estimate.`,
      zh: `## 由谁发运

Orvik Global Limited 为符合条件的订单安排您选择的承运商。适用范围为已接受的采购订单，不包含您自行在别处购买商品的转运服务。

## 价格

国际运费与采购费用分开。运费取决于打包后的实际重量与尺寸（按承运商公布的体积重公式及取整规则）、所选路线以及已披露的费用。已包含的处理不再重复收费。

## 限制与附加费用

可运输的商品、重量和尺寸由目的地与承运商决定。偏远地区、超大包裹、仓储及可选服务的费用逐项列明。

## 海关与税费

通常由您在到货时缴纳关税和税费（DAP）。预付关税（DDP）和保险仅在该路线核实后提供，且不会自动包含。

## 时效

您确认报价并付款后，我们的目标是在连续 24 小时内开始打包并交接。这不代表保证 24 小时内发货或送达。每份报价均注明路线通常所需天数，仅为预估。`,
    },
  },
];
