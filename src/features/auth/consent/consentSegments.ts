/*
 * Holds the agreement as data: a list of paragraphs, each made of pieces that are plain text or
 * links to a document. Two small helpers build the paragraphs while the module loads, one for
 * running text and one for a heading followed by a list of linked names. The order of the list is
 * the order on the screen. Some paragraphs consist of a heading alone, and `PolicySheet`
 * recognises these by their exact text. It looks them up in `consentSwitches` to decide which get
 * a switch and which privacy choice that switch changes.
 */
import type { PrivacyChoices } from '@/core/state/privacy';

/** A piece of text. With a `documentId`, it is a link to that document. */
export type ConsentPiece = { text: string; documentId?: string };

/** The text that the customer accepts, by paragraph. */
export const consentSegments: readonly ConsentPiece[][] = [
  paragraph(
    'Please read this notice before you register or sign in. Velmora provides the Velmora app, its brand and its interface. Each highlighted name opens its full page in the legal centre. By agreeing, you confirm that you have read and understood the current versions of the documents listed below and agree to be bound by them. Your acceptance is recorded under “Agreements & Consent”. It does not authorise marketing, a purchase or any optional permission that may be asked for later.',
  ),
  paragraph(
    'You confirm that you are entitled to use the contact details that you enter, and you agree to receive a verification code and required account notices there. If location is on, it sets your country, currency and language, so that you see local prices.',
  ),
  paragraph(
    'Procurement and fulfilment are performed by the operating company. Velmora, which provides the brand, is its wholly-owned subsidiary.',
  ),
  links('Essential Terms:', [
    ['Terms of Service', 'vlm-gen-002'],
    ['User Agreement', 'vlm-acc-003'],
    ['Electronic Communications', 'vlm-com-004'],
    ['Company & Service Scope', 'vlm-cor-005'],
    ['Regional Terms', 'vlm-gen-006'],
  ]),
  links('Account & App:', [
    ['App License', 'vlm-app-039'],
    ['Open-Source Notices', 'vlm-oss-040'],
    ['Accessibility', 'vlm-a11y-038'],
    ['Account Security', 'vlm-sec-037'],
    ['Minors', 'vlm-min-108'],
    ['Outages & Continuity', 'vlm-bcp-112'],
    ['Account Closure', 'vlm-cls-102'],
    ['Customer Support', 'vlm-sup-041'],
  ]),
  links('Privacy & Data:', [
    ['Privacy Policy', 'vlm-prv-033'],
    ['Cookies & Tracking', 'vlm-cok-034'],
    ['Privacy Rights', 'vlm-prv-035'],
    ['Marketing Permissions', 'vlm-mkt-036'],
    ['Identity & Biometric Notice', 'vlm-kyd-109'],
    ['Automated Decisions', 'vlm-aut-110'],
    ['Government Requests', 'vlm-ler-111'],
    ['Advertising Disclosure', 'vlm-adv-045'],
  ]),
  links('Procurement:', [
    ['Procurement Service Terms', 'vlm-fst-007'],
    ['Order Instructions', 'vlm-fst-009'],
    ['Availability', 'vlm-avl-010'],
    ['Seller & Product Information', 'vlm-inf-011'],
    ['China Purchase Completion', 'vlm-prc-094'],
    ['Restricted Goods', 'vlm-rst-017'],
    ['Product Provenance', 'vlm-pro-105'],
    ['Regulated Products', 'vlm-reg-106'],
    ['Warranty', 'vlm-war-107'],
  ]),
  links('Quality & Warehouse:', [
    ['Quality Control', 'vlm-whc-012'],
    ['Enhanced QC', 'vlm-qce-096'],
    ['Cancellation', 'vlm-can-024'],
    ['Returns & Refunds', 'vlm-ret-026'],
    ['Item Problems', 'vlm-afs-027'],
    ['Chargebacks', 'vlm-dis-025'],
    ['Domestic Return', 'vlm-whb-028'],
    ['Title, Risk & Custody', 'vlm-cst-095'],
    ['Warehouse Storage', 'vlm-whs-013'],
    ['Consolidation', 'vlm-con-014'],
  ]),
  links('Shipping & Safety:', [
    ['International Shipping', 'vlm-shp-015'],
    ['Customs', 'vlm-cus-016'],
    ['DAP/DDP', 'vlm-ddp-104'],
    ['Insurance', 'vlm-ins-029'],
    ['Carrier Claims', 'vlm-car-030'],
    ['Product Safety', 'vlm-saf-031'],
    ['Product Compliance', 'vlm-saf-127'],
    ['Sanctions', 'vlm-trd-042'],
    ['AML & KYC', 'vlm-aml-043'],
  ]),
  links('Payments:', [
    ['Payments & Fees', 'vlm-pay-018'],
    ['Service Fee Schedule', 'vlm-fee-097'],
    ['Funding Sources', 'vlm-fnd-098'],
    ['Third-Party Payments', 'vlm-tpp-099'],
    ['Digital-Asset Funding', 'vlm-alt-100'],
    ['Prepaid Credit', 'vlm-wlt-083'],
    ['Credit Ledger', 'vlm-crd-019'],
    ['Refund Credit', 'vlm-crd-020'],
    ['Promotional Credit', 'vlm-prm-021'],
    ['Task Rewards', 'vlm-tsk-023'],
    ['Coupons', 'vlm-prc-113'],
    ['Balance Safeguarding', 'vlm-sfg-101'],
    ['Tax Records', 'vlm-tax-103'],
    ['Receipts', 'vlm-pay-125'],
    ['Payment Network Rules', 'vlm-pay-126'],
  ]),
  links('Content & IP:', [
    ['User Content', 'vlm-ugc-044'],
    ['IP Notices', 'vlm-ipr-032'],
    ['Takedown', 'vlm-ipr-121'],
    ['Counterfeit Review', 'vlm-ipr-122'],
    ['Hold & Disposal', 'vlm-ipr-123'],
    ['Repeat Infringer', 'vlm-ipr-124'],
  ]),
  paragraph('Privacy Settings'),
  paragraph(
    'Velmora stores and reads information on your device through cookies, SDKs and similar technologies. Essential tools keep the app working. You can turn off each of the three optional groups below before you continue. Cookies & Tracking and the Privacy Policy tell you more.',
  ),
  paragraph('Essential SDK'),
  paragraph(
    'This module is mandatory. It covers registration and sign-in, staying signed in, the protection of your account, verification codes and required notices, an unfinished procurement request, the privacy choices you make here, and layout and navigation. Your location, where you permit it, is used only to set country, currency and language.',
  ),
  paragraph('Functional SDK'),
  paragraph(
    'Optional. It remembers what you chose earlier: language, region, currency and display. It authorises no marketing, advertising, analytics or purchase. When it is off, the app still works, but these preferences may not be kept.',
  ),
  paragraph('Analytics Cookies'),
  paragraph(
    'Optional. They collect how the app is used (screens, features and errors that do not concern security), so that we can improve it. You do not need them to register, to sign in, to send a procurement instruction or to receive notices. Turning them off does not stop the records that security and fault repair require.',
  ),
  paragraph('Targeting / Advertising Cookies'),
  paragraph(
    'Optional. They are used only if this version of the app runs advertising. They may then show or measure personalised ads and recognise your activity across apps or sites. They are off by default, and neither registering nor “I Fully Agree & Accept” turns them on. Marketing by e-mail, SMS and push stays under Marketing Permissions. Turning them off does not affect your account, your warehouse or your shipping.',
  ),
  paragraph(
    'By tapping “I Fully Agree & Accept” , you accept all of the above User Agreement and Privacy Policy , including the Privacy Settings .',
  ),
];

/**
 * Connects a heading in `consentSegments` with the privacy choice that its switch controls. The
 * key must equal the whole text of the paragraph's first piece, including capitals and the spaces
 * around the slash. If only one of the two texts is changed, the lookup finds nothing: the heading
 * is then drawn as a normal paragraph, the customer gets no switch, and the choice is saved with
 * the value that was loaded. "Essential SDK" is absent because that group cannot be turned off.
 */
export const consentSwitches: ReadonlyMap<string, keyof PrivacyChoices> = new Map([
  ['Functional SDK', 'functional'],
  ['Analytics Cookies', 'analytics'],
  ['Targeting / Advertising Cookies', 'advertising'],
]);

/**
 * One piece without a `documentId`, so nothing in it can be pressed, even where the text names a
 * document. This helper and `links` must stay function declarations: `consentSegments` calls them
 * further up while the module loads, and a `const` would not be ready by then.
 */
function paragraph(text: string): ConsentPiece[] {
  return [{ text }];
}

/**
 * Builds a sentence such as "Account & App: App License, Open-Source Notices." in which each name
 * is a link of its own. The heading brings its colon, and the commas and the full stop are added
 * here. The spaces are added when the paragraph is drawn, so names need none at their ends.
 */
function links(heading: string, documents: [text: string, documentId: string][]): ConsentPiece[] {
  // Puts a comma before every name, including the first. Two documents A and B give four pieces:
  // comma, A, comma, B.
  const pieces = documents.flatMap(([text, documentId]) => [{ text: ',' }, { text, documentId }]);
  // `slice(1)` drops the comma before the first name, so A and B become heading, A, comma, B, full
  // stop. Punctuation stays in pieces of its own, so it is neither underlined nor pressed as part
  // of a link. An empty list would leave the heading followed by a full stop.
  return [{ text: heading }, ...pieces.slice(1), { text: '.' }];
}
