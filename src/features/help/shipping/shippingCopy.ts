/*
 * Holds the wording about shipping in two languages, as pairs with English first and Chinese
 * second. The pairs go through texts, and a component reads them with useTexts, as ShippingSummary
 * does for the storage, service, process, rates and tutorial entries. The hero, the page title and
 * the messages about loading or changed policies are not read by that component. The wording
 * condenses the policies listed in shippingPolicySources, whose hashes mark the versions it was
 * compared with, so new hashes call for a new comparison of these sentences.
 */
import { texts } from '@/core/rules/texts';

/**
 * In a list entry the outer pair is still the language and the inner array holds the items:
 * steps[0][1] is "Combine parcels" and belongs to stepNotes[0][1]. Both languages need the same
 * number of items in the same order, because the screen joins lists by index. Table rows are
 * [label, body]. Tutorial titles contain their own "1." while the steps are numbered on screen.
 * Durations appear in two units that must agree: 30 days × 24 = 720 hours and 180 × 24 = 4,320. At
 * 1% a day, goods bought for 200 would cost 2 per paid day.
 */
export const shippingServiceCopy = texts({
  title: ['Shipping', '集运服务'],
  hero: ['From our warehouse\nto your address', '从中国仓库\n送往你的地址'],
  heroNote: ['Storage · Consolidation · International delivery', '仓储 · 合包 · 国际配送'],
  storageTitle: ['Storage & timing', '仓储与时效'],
  free: ['30 days of free storage', '30 天免费仓储'],
  storage: [
    'The free period is 720 continuous hours from the valid storage start, after you actively confirm the current Quality Control (QC) package. Warehouse arrival or silence does not start this clock.',
    '主动确认当前质检（QC）资料且满足有效入仓条件后，从有效仓储开始时间起享有连续 720 小时免费期。商品到仓或用户未操作，不会自动开始计时。',
  ],
  maximum: [
    'The ordinary storage limit is 180 days (4,320 hours), including the free period. More protective legal or order-specific terms apply where required.',
    '普通仓储上限为 180 天（4,320 小时），包含免费期；法律或订单另有更有利保护时，从其规定。',
  ],
  serviceTitle: ['International shipping services', '国际运输服务'],
  service: [
    'Orvik Global Limited arranges eligible shipments through the carrier you select. This service covers accepted procurement orders; it is not a forwarding service for independently purchased goods.',
    'Orvik Global Limited 为符合条件的订单安排用户选择的承运商。适用范围为已接受的采购订单，不包含用户自行购买商品的独立转运服务。',
  ],
  address: ['Overseas delivery address', '境外收货地址'],
  addressNote: ['Add or manage recipient details', '添加或管理收件信息'],
  fill: ['Fill in now', '立即填写'],
  process: ['How it works', '集运配送流程'],
  steps: [
    ['Confirm QC', 'Combine parcels', 'Overseas delivery'],
    ['确认质检', '合并包裹', '境外配送'],
  ],
  stepNotes: [
    [
      'Review your goods and actively confirm storage',
      'Select eligible goods and review the packed-parcel quote',
      'Confirm the carrier, terms and payment',
    ],
    ['查看商品并主动确认入仓', '选择可合包商品并查看打包后报价', '确认承运商、条款及付款'],
  ],
  combine: ['Combine parcels', '合并包裹'],
  combineBody: [
    'Select eligible stored goods for a proposed parcel. Unselected goods keep their existing storage clock. Selecting goods alone does not authorise charges, insurance or shipment.',
    '可选择符合条件的在仓商品提出合包申请。未选择的商品保留原有仓储计时。仅勾选商品，不代表授权收费、购买保险或发货。',
  ],
  charges: ['Shipping charges', '跨境运费'],
  chargesBody: [
    'International freight is separate from procurement. Final packed weight, dimensions, the selected route and disclosed charges determine the current quote. Included handling is not charged again as a second Service Fee.',
    '国际运费与采购费用分开。最终打包重量、尺寸、所选路线及已披露费用决定当前报价。已包含的常规处理不再收取第二笔 Service Fee。',
  ],
  rates: ['Rates & timing', '费用、限制与时效'],
  table: [
    [
      [
        'Weight & dimensions',
        'Use final packed measurements and the selected carrier’s disclosed volumetric formula and rounding rules.',
      ],
      [
        'Route & limits',
        'Availability, product restrictions, weight and size limits depend on the current destination and carrier.',
      ],
      [
        'Additional charges',
        'Remote-area, oversize, storage and optional services must be separately identified where applicable.',
      ],
      [
        'Customs & tax',
        'DAP is the default target model. DDP and insurance are offered only where verified for the selected route; they are not automatically included.',
      ],
      [
        'Delivery estimate',
        'The current quote states the estimated window and expiry. An estimate is not a guaranteed delivery date.',
      ],
    ],
    [
      ['重量与尺寸', '以打包后的实际测量值和所选承运商披露的体积重公式、取整规则计算。'],
      ['路线与限制', '可用路线、商品限制、限重及尺寸要求取决于当前目的地与承运商。'],
      ['附加费用', '适用的偏远、超限、仓储及可选服务费用须分别列明。'],
      ['海关与税费', '政策默认目标模式为 DAP。仅在路线依据齐备时提供 DDP 或保险，不默认包含。'],
      ['预计时效', '当前报价列明预计时间段与有效期。预估时间不是保证送达日期。'],
    ],
  ],
  timing: [
    'After valid logistics confirmation and required payment, the ordinary target is to start packing-to-handoff work within 24 continuous hours, subject to documented changes and holds. This is not a promise of dispatch or delivery within 24 hours.',
    '有效确认物流报价并完成所需付款后，通常目标是在连续 24 小时内启动打包至交接承运商的工作，受已记录的变更及暂停条件影响。这不代表保证 24 小时内发货或送达。',
  ],
  paidStorage: [
    'After the free period, the policy’s target rate is 1% of the affected item’s Merchandise Purchase Price per paid storage day. Charges require a reviewed, disclosed calculation rule and remain subject to applicable law; an unresolved partial-day rule cannot trigger accrual.',
    '免费期后，政策目标费率为相关商品购买价的每日 1%。实际计费必须具有已审查并披露的计算规则，并受适用法律限制；不足一天如何计费尚未明确时，不得自动计费。',
  ],
  estimate: ['Estimate shipping', '预估国际运费'],
  estimateNote: [
    'Compare available routes using your parcel details. The final quote is confirmed separately.',
    '填写包裹信息以比较当前可用路线，最终报价另行确认。',
  ],
  tutorial: ['How to ship your parcels', '如何申请发货'],
  tutorialTitles: [
    ['1. Find your parcels', '2. Prepare a consolidation', '3. Review and confirm'],
    ['1. 查找在仓商品', '2. 准备合包', '3. 核对并确认'],
  ],
  tutorialBodies: [
    [
      'Open your warehouse and review the current item status. Resolve any QC, safety or other hold before proceeding.',
      'Choose eligible goods and available packaging options. Extra services require a separate choice and disclosed price.',
      'Review the current packed-parcel quote, destination, selected carrier, charges, customs terms and any insurance choice before confirming and paying.',
    ],
    [
      '打开仓库，查看当前商品状态；先处理质检、安全或其他暂停事项。',
      '选择符合条件的商品及可用包装方式。额外服务需单独选择，并事先披露价格。',
      '确认付款前，核对打包后的当前报价、目的地、所选承运商、费用、海关条款及保险选择。',
    ],
  ],
  warehouse: ['Open my warehouse', '打开我的仓库'],
  consolidate: ['Prepare consolidation', '准备合包'],
  orders: ['View my orders', '查看我的订单'],
  policies: ['Service policies', '服务政策'],
  policyNote: [
    'Summary of the source policies. Your current order terms and mandatory legal protections also apply. Read the complete English policies below.',
    '本页为源政策摘要；当前订单条款及法定保护同时适用。以下可阅读完整英文政策原文。',
  ],
  loading: ['Loading service policies…', '正在加载服务政策…'],
  unavailable: [
    'Service policies could not be loaded. Please retry before relying on this summary.',
    '服务政策加载失败，请重试后再查看摘要。',
  ],
  changed: [
    'The service policies have changed. Read the current documents below while this summary is being reviewed.',
    '服务政策已有更新，摘要核对期间请阅读下方最新原文。',
  ],
  retry: ['Try again', '重试'],
});
