/*
 * Translates the codes of choices and round states into the customer's language. The two tables
 * hold the wording, and `qcLabel` looks a code up in either of them.
 */
import { type Language, texts } from '@/core/rules/texts';

/**
 * The keys are the codes that `round.choices` contains and that are sent back with `CHOOSE`. The
 * wording can change freely, but a renamed key is no longer found and its code appears on the
 * screen.
 */
export const qcChoiceLabels = texts({
  ACCEPT: ['Accept item', '接受商品'],
  ACCEPT_ACTUAL: ['Accept actual specifications / quantity', '按实际规格或数量处理'],
  PARTIAL_REFUND: ['Request a partial refund', '协商部分退款'],
  FULL_REFUND: ['Request a full refund', '申请全额退款'],
  CANCEL: ['Request cancellation', '申请取消订单'],
  INSPECT: ['Request further inspection', '补充拆包质检'],
  MORE_EVIDENCE: ['Request more photos / video', '补充照片或视频'],
  REPLENISH: ['Request missing items', '补发缺少数量'],
  RETURN_EXCESS: ['Return extra items', '退回多发部分'],
  CONTACT_SUPPORT: ['Ask customer support', '客服人工处理'],
});

export const qcRoundStateLabels = texts({
  ACCEPTED: ['Defect accepted · QC hold released', '已接受瑕疵 · 此项质检拦截已解除'],
  WAITING: ['Your confirmation is needed', '等待你的确认'],
  INTENT_RECORDED: ['Preference recorded · team follow-up', '已记录意向 · 等待人工跟进'],
  SUPERSEDED: ['A new round has opened', '已开启新一轮确认'],
  WITHDRAWN: ['Inspection withdrawn', '本轮质检已撤回'],
  AFTER_SALES_FOLLOWUP: ['Deadline passed · after-sales follow-up', '已超时 · 转售后跟进'],
  MANUAL_FOLLOWUP: ['Deadline passed · manual follow-up', '已超时 · 转人工跟进'],
});

/** A code that this version of the app doesn't know is shown as it is. */
export function qcLabel(labels: Record<Language, Record<string, string>>, code: string, language: Language): string {
  // `Object.hasOwn` keeps a code such as "constructor" from finding a property that objects
  // inherit. An empty label also falls back to the code.
  return (Object.hasOwn(labels[language], code) && labels[language][code]) || code;
}
