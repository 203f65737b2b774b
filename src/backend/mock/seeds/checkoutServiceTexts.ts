/**
 * Gives the wording that a shop shows for each extra service on a product line, as a constant
 * lookup table with no logic of its own. The type at the top fixes the eight strings that a
 * service must have, and the satisfies check at the end of the table applies it to each entry, so
 * a missing or misspelled field stops compilation. That check leaves the table's own keys intact,
 * and the slug type at the bottom is derived from them. Prices, limits and promises are plain
 * prose here: the compiler can't compare them with each other or with amounts held elsewhere, so
 * related sentences have to be changed together.
 */
type CheckoutServiceTexts = {
  /**
   * One sentence that has to make sense without the longer texts. It names the price and the unit
   * it is charged by, except for premium, which gives no amount in any of its texts. The same
   * price is written again in purchaseNotice, so a new price means two edits in the entry: for
   * air, "a flat ¥20 per product line" here and "a flat ¥20 for the product line" there. If only
   * one is changed, the customer reads two prices for one service. For manual and basic the word
   * "free" is repeated in the same way.
   */
  description: string;
  /** What the service includes, and what it doesn't. */
  introduction: string;
  /**
   * Says when the work starts and what can delay it, and so also records the order of work in the
   * warehouse. Inspections and photos come after intake; wrapping and packing services such as
   * foam, seal and kraft wait until all ordered checks and photos are done, since a wrapped item
   * could no longer be photographed properly. With photos and foam on one line, the close-ups are
   * taken along with the overview photos, and the foam follows. Durations are worded as usual
   * times, such as one to two working days for epe, and should stay estimates because the
   * guarantees promise no date.
   */
  serviceTime: string;
  /**
   * States what the customer must know before paying, above all what the price is multiplied by.
   * Flat services cost the same for any quantity: foam on a line of three items is ¥5. Services by
   * item grow with the number chosen, up to the line's quantity: power on those three items is 3 ×
   * ¥15 = ¥45. Photos and videos count recordings instead, so four close-ups cost 4 × ¥2 = ¥8.
   * Four entries also say that instructions are required: repack, remove-packaging, fold-shoebox
   * and remove-tags. These change or discard things that can't be restored, so the customer has to
   * confirm the scope first.
   */
  purchaseNotice: string;
  /**
   * Pairs a remedy with its limits. Apart from the two queue services, the remedy is to do the
   * work again free of charge, and only while the item is still in the warehouse, because
   * afterwards nobody there can reach it. For speedy-response and priority-stock-in the customer
   * sends the order number instead, and the promise covers the place in the queue, not a date. The
   * protective services lower a risk without ruling it out: foam, air, epe, seal and kraft point
   * to shipping insurance for damage on the way. Keep that limit when editing, or the text
   * promises more than the service does.
   */
  serviceGuarantee: string;
  /**
   * Caption for a picture that is not of the customer's own item. Each one opens with
   * "Illustrative picture;" and then says what counts instead, so that the picture isn't taken as
   * a promise. For manual that is the quality-control record, for basic the customer's own photos,
   * and for the two queue services the seller or the parcel on which real times depend. A new
   * entry needs both halves: the first alone doesn't tell the customer what to go by, and the
   * second alone doesn't say that the picture is just an example.
   */
  effectCaption: string;
  /**
   * Sample wording that shows customers what kind of instruction the service can use. The four
   * services whose purchaseNotice demands instructions start with "Required:" and name what to
   * state; the other hints start with "For example:". The type has no flag for this difference, so
   * the wording here and in the notice must be kept in step by hand. A sample should also obey its
   * own entry's rules. The one for photos lists three targets in order, which matches three photos
   * at one target each, or 3 × ¥2 = ¥6, and the one for premium gives the chest width in
   * centimeters, as its notice asks.
   */
  instructionsPlaceholder: string;
  /**
   * Caption for a video, kept apart from the picture's caption because the two show different
   * things: the picture is about the result, the video about the work being done. Each one opens
   * with "Illustrative video of" and names the scene, so that the clip isn't mistaken for a
   * recording of the customer's own item. The distinction matters most for videos, where the
   * service itself delivers a recording: this caption belongs to the sample, while the film that
   * was paid for turns up with the item in the warehouse.
   */
  exampleCaption: string;
};

/** The shop's texts for each service, by slug. Prices are in yuan. */
export const CHECKOUT_SERVICE_TEXTS = {
  manual: {
    description: 'A check of color, style, quantity and visible damage when your product arrives, free with every product line.',
    introduction:
      'When your product reaches our warehouse, one of us compares it with your order. We look at the color, the style, the quantity and any damage that can be seen without tools, and write the result into the item’s quality-control record. This check does not cover authenticity, hidden defects, electronic functions or exact measurements. For those, choose one of the extended inspections.',
    serviceTime:
      'We check your product at intake, before it becomes ready to ship. This takes longer during shopping festivals and after public holidays, and when a parcel arrives without a readable order number.',
    purchaseNotice:
      'You do not need to do anything: the check comes with every product line, is free of charge and cannot be removed. It follows the option, color and quantity in your order, so please make sure that these are right before you pay. If something does not match, we note it in the quality-control record and wait for your decision.',
    serviceGuarantee:
      'If the record misses a wrong color, style or quantity, or damage that could plainly be seen, please tell us while the item is still in our warehouse, and we check it again free of charge. The check does not guarantee that a product is authentic, works well or will last, and it does not cover damage that happens later, on the way to you.',
    effectCaption: 'Illustrative picture; your quality-control record decides.',
    instructionsPlaceholder: '',
    exampleCaption: 'Illustrative video of an intake check at our warehouse.',
  },
  basic: {
    description: 'Four overview photos of your product after it has arrived at our warehouse, free with every product line.',
    introduction:
      'After intake we take four overview photos of your product. You find them with the item in your warehouse, where they help you decide whether to ship it, store it or return it. They show one item of the product line from different sides. They are not close-ups: small flaws, fine textures and exact shades may not be visible in them.',
    serviceTime:
      'We take the photos soon after intake, and you can see them as soon as they are uploaded. Shopping festivals, large batches and products that have to be unpacked with care can delay them.',
    purchaseNotice:
      'Four photos come with every product line, free of charge and whatever quantity you order. You cannot choose the angles or remove the service. Colors on your screen can differ from the real product. If you want to see a certain detail, or each single item, please add Detail Close-Up Photos and tell us what to photograph.',
    serviceGuarantee:
      'If one of the photos is missing, blurred or shows the wrong product, please tell us while the item is still in our warehouse, and we take it again free of charge. The photos show how the item looked on the day they were taken. They do not prove that it is authentic, complete or free of hidden defects, and they do not record later damage.',
    effectCaption: 'Illustrative picture; your photos show your own item.',
    instructionsPlaceholder: '',
    exampleCaption: 'Illustrative video of how we take overview photos.',
  },
  'speedy-response': {
    description: 'Puts this product line into the priority queue of our purchasing team for ¥5, whatever the quantity.',
    introduction:
      'Our purchasing team works through paid orders one after another. With this service your product line moves into the priority queue, so we contact the seller and place your order ahead of the standard lines. It speeds up our own work only: the seller’s preparation, delivery within China and international shipping take as long as they always do, and no stock is reserved for you.',
    serviceTime:
      'Your line enters the priority queue as soon as the order is paid, and we work on it during business hours. If you pay at night, on a weekend or on a public holiday, it is among the first when the team is back. A seller who answers late can still delay the purchase.',
    purchaseNotice:
      'The fee is ¥5 for the product line and is charged once, not for each item. Please choose the service for every line that is urgent, as the other lines of your order stay in the standard queue. Keep an eye on your messages: if the seller has a question, for example about a color that has sold out, we can only go on once you have answered.',
    serviceGuarantee:
      'We promise that your line is handled in the priority queue. If you think that it was not, send customer service your order number and we look into it at once. We cannot promise a certain purchase date. The fee pays for our work, so we keep it even if the seller answers late, changes the price, has run out of stock or cancels the order.',
    effectCaption: 'Illustrative picture; real times depend on the seller.',
    instructionsPlaceholder: 'For example: I need this before June 10. Please ask the seller when it ships.',
    exampleCaption: 'Illustrative video of our purchasing team at work.',
  },
  'priority-stock-in': {
    description: 'Puts this product line into the priority receiving queue of our warehouse for ¥5, whatever the quantity.',
    introduction:
      'On busy days parcels wait at our warehouse before we can open them. With this service your product line is received ahead of the standard parcels: as soon as its parcel has been matched to your order, we unpack it, check it and put it into storage. The service does not speed up the seller or the courier who brings the parcel, and it does not shorten other services that you add.',
    serviceTime:
      'Priority begins when the parcel has arrived and its tracking number has been matched to your order. A missing or wrong tracking number, a parcel without a label, and the days around shopping festivals can delay the match and everything after it.',
    purchaseNotice:
      'The fee is ¥5 for the product line and is charged once, not for each item. If the seller sends one line in several parcels, each of them is received with priority. Lines without the service stay in the standard queue, even when they belong to the same order, so please add it to all lines that you want to ship together soon.',
    serviceGuarantee:
      'We promise that your parcel is received in the priority queue once it is matched. If that did not happen, send customer service your order number and we move it to the front. We cannot promise a certain day or hour, and the fee is not returned when the seller sends late, the courier loses time or the parcel has to be held for a safety check.',
    effectCaption: 'Illustrative picture; real times depend on the parcel.',
    instructionsPlaceholder: 'For example: I want to ship this together with my other parcel on Friday.',
    exampleCaption: 'Illustrative video of our priority receiving desk.',
  },
  premium: {
    description: 'A closer look at the construction points and measurements that you list, for every item that you choose.',
    introduction:
      'Tell us what matters to you, and we look at it closely: seams, soles, zippers, prints, hardware, surface or measurements. We check each point on your list by eye and with a tape measure and write down what we find, with photos where they help. We do not take products apart, test how they work or judge whether they are authentic, and small differences between batches are normal.',
    serviceTime:
      'We do this inspection after the standard check at intake. It usually adds about one working day, and more for long lists, large quantities or during shopping festivals. If one of your points is unclear, we ask you first and continue after your reply.',
    purchaseNotice:
      'The price is charged for each item that we inspect, and you can choose up to the quantity of your product line. Please list the points and measurements in order of importance, and give sizes in centimeters together with the difference that you accept. Without a list we check seams, surface, hardware and the main measurements.',
    serviceGuarantee:
      'If we missed a point on your list, please tell us while the item is still in our warehouse, and we inspect it again free of charge. Measurements by hand can differ by one to two centimeters. The result describes the inspected items only. It does not prove that they are authentic, and it does not oblige the seller to accept a return.',
    effectCaption: 'Illustrative picture; your record lists your own points.',
    instructionsPlaceholder: 'For example: check the stitching, the zipper and the chest width (58 cm).',
    exampleCaption: 'Illustrative video of a closer inspection of a jacket.',
  },
  photos: {
    description: 'Extra close-up photos of the details that you name, as many as you need, for ¥2 a photo.',
    introduction:
      'Some details decide whether you keep a product: a logo, a seam, a stain, a size label. For each photo that you choose, we take one sharp close-up of one target that you name, and add it to the photos of your item. We photograph what can be seen from outside and without tools. We do not open sealed products, measure them or judge what the photo shows.',
    serviceTime:
      'We take close-ups together with the overview photos after intake. Many photos, reflecting surfaces and products that must be unpacked with care take longer, and a target that we cannot find makes us ask you first.',
    purchaseNotice:
      'The price is ¥2 for each photo, and each photo shows one target. Please name as many targets as you buy photos, in order, for example “1. logo on the tongue, 2. left heel”. If you name fewer, we choose the remaining ones ourselves. If your line has several items, say which of them you mean, or we photograph the first one.',
    serviceGuarantee:
      'If a photo is blurred or does not show the target that you named, please tell us while the item is still in our warehouse, and we take it again free of charge. Light and screens change colors, so a photo does not prove an exact shade. Photos that show the target you asked for are not refunded, even if you do not like what you see.',
    effectCaption: 'Illustrative picture; your photos show your own targets.',
    instructionsPlaceholder: 'For example: 1. logo on the tongue, 2. size label, 3. left heel',
    exampleCaption: 'Illustrative video of how we take a close-up photo.',
  },
  videos: {
    description: 'One video of up to 60 seconds that shows your item from all sides, for ¥20 a video.',
    introduction:
      'Photos cannot show everything. For each video that you choose, we film one item for up to 60 seconds: we walk around it or turn it slowly, and stop at the details that you name. You find the recording with your item in the warehouse. We film the product as it is. We do not assemble it, put it into operation, try it on or comment on its quality.',
    serviceTime:
      'We film after intake, usually within one working day, and upload the video right afterwards. Large products that need space, many orders at once and slow connections during shopping festivals can delay it.',
    purchaseNotice:
      'The price is ¥20 for each video, and each video shows one item. Please tell us which details we should stop at and whether the item may be taken out of its packaging. If you want to see several items of a line, buy one video for each. A recording has no commentary and is not edited, so keep your list short enough for one minute.',
    serviceGuarantee:
      'If the video cannot be played, shows the wrong item or leaves out a detail that you named, please tell us while the item is still in our warehouse, and we film it again free of charge. A video records how the item looked that day. It does not test how the item works, and the fee is not refunded once the video shows what you asked for.',
    effectCaption: 'Illustrative picture; your video shows your own item.',
    instructionsPlaceholder: 'For example: turn it once, then show the zipper and the inner pockets.',
    exampleCaption: 'Illustrative video of an item filmed from all sides.',
  },
  power: {
    description: 'We switch on your electronic item and note whether it visibly responds, for ¥15 an item.',
    introduction:
      'Find out whether a device starts before it travels around the world. We connect each item that you choose to power, or use the battery that comes with it, switch it on and note how it responds: with a light, a picture, a sound or a movement. This is a short check and no safety test. It does not cover performance, battery life, wireless connections, apps, accounts or long operation.',
    serviceTime:
      'We test after the standard check at intake, usually within one working day. Items that must be charged first take longer, and so do those for which we need a special adapter or have to ask the seller how they are switched on.',
    purchaseNotice:
      'The price is ¥15 for each item that we test, up to the quantity of your product line. We use Chinese mains power with 220 volts, so tell us if your item was made for another voltage. We do not test items that need fuel, water, fixed installation or a personal account. To switch an item on, we have to open its packaging and break its seals.',
    serviceGuarantee:
      'If we left out an item that you paid for, please tell us while it is still in our warehouse, and we test it free of charge. The result holds for the moment of the test only. We cannot promise that a device works at your home, with your voltage or after the journey, and claims under a warranty remain a matter for the seller or the maker.',
    effectCaption: 'Illustrative picture; your record shows your own result.',
    instructionsPlaceholder: 'For example: hold the power button for three seconds until the screen lights up.',
    exampleCaption: 'Illustrative video of a short power-on check.',
  },
  serial: {
    description: 'Close photos of the serial numbers and labels that you name, for ¥15 an item.',
    introduction:
      'Serial numbers, size labels and type plates help you register a product, claim its warranty or compare it with the listing. On each item that you choose we look for the labels that you name, photograph them so that they can be read, and compare the model and the size with your order. We do not check numbers with the maker, and a label alone does not prove that a product is authentic.',
    serviceTime:
      'We do this after the standard check at intake, usually within one working day. Labels that sit inside a sealed box or under a cover take longer, because we ask you before we open anything.',
    purchaseNotice:
      'The price is ¥15 for each item that we check, up to the quantity of your product line. Please name the labels and say where they usually are. If a number can only be read by opening a sealed box, tell us that we may do so: an opened box can lower the value of a gift and can rule out a return. Not every product has a serial number.',
    serviceGuarantee:
      'If a photo cannot be read, or if we overlooked a label that can be reached from outside, please tell us while the item is still in our warehouse, and we repeat the check free of charge. The fee is kept when an item turns out to have no such label. We are not responsible for numbers that a maker does not recognize or has already registered.',
    effectCaption: 'Illustrative picture; your photos show your own labels.',
    instructionsPlaceholder: 'For example: serial number on the bottom, you may open the box.',
    exampleCaption: 'Illustrative video of how we find and read labels.',
  },
  repack: {
    description: 'We change the existing packaging of your product as you tell us, for a flat ¥5 per product line.',
    introduction:
      'Sellers often pack more than a journey needs, or less. Tell us what to change, and we repack your product: into a smaller box, without filling material, or with several items together. We keep everything that you want to keep. The service changes the packaging of this product line only. It adds no protection of its own, and it does not replace the packing of your international parcel.',
    serviceTime:
      'We repack after intake and after any photos that you ordered, usually within one working day. If your instructions are unclear or cannot be carried out safely, we ask you first, and the work waits for your answer.',
    purchaseNotice:
      'The price is a flat ¥5 for the product line, whatever its quantity. Instructions are required: please write what we should change and what we must keep, such as the brand box, the manual or the gift card. Packaging that we remove is thrown away and cannot be restored. A product without its original packaging is often not taken back by the seller.',
    serviceGuarantee:
      'If we did not follow your written instructions, please tell us while the item is still in our warehouse, and we pack it again free of charge. We cannot bring back packaging that you asked us to remove. A smaller box often lowers the shipping fee, but we cannot promise that, because on many routes the weight counts for more than the size.',
    effectCaption: 'Illustrative picture; the result follows your instructions.',
    instructionsPlaceholder: 'Required: what to change and what to keep, such as “smaller box, keep the manual”.',
    exampleCaption: 'Illustrative video of a product being repacked.',
  },
  foam: {
    description: 'We wrap your product in soft foam sheets against scratches and light knocks, for a flat ¥5 per product line.',
    introduction:
      'Soft foam sheets keep surfaces from rubbing against each other. We wrap the items of your product line in EPE foam, a light and clean material that leaves no marks, and fix it with tape that touches only the foam. This protects against scratches, dust and light knocks. It does not protect fragile products against a fall or heavy pressure: for those, choose a stronger protection.',
    serviceTime:
      'We wrap your product after intake, when all checks and photos that you ordered are done. It usually takes less than one working day, and longer for large quantities, unusual shapes or during shopping festivals.',
    purchaseNotice:
      'The price is a flat ¥5 for the product line, whatever its quantity. Items are wrapped together unless you ask us to wrap each one by itself. The foam adds a little to the size of your parcel and hardly anything to its weight. If your product comes in a firm box, we wrap the box, and open it only if you tell us to wrap what is inside.',
    serviceGuarantee:
      'If the foam is missing or has come loose before shipping, please tell us while the item is still in our warehouse, and we wrap it again free of charge. The wrap lowers the risk of marks, but it does not rule out damage on the way. Damage during international transport is covered by shipping insurance only, within the terms that you chose.',
    effectCaption: 'Illustrative picture; the wrap depends on your product.',
    instructionsPlaceholder: 'For example: please wrap each cup by itself.',
    exampleCaption: 'Illustrative video of wrapping with foam sheets.',
  },
  dust: {
    description: 'We put your product into a soft bag that keeps dust and dirt away, for a flat ¥5 per product line.',
    introduction:
      'A dust bag keeps bags, shoes, clothes and accessories clean on the way and later in your closet. We place your product in a plain protective bag of a fitting size and close it. The bag keeps out dust and light dirt. It is neither waterproof nor padded, it carries no brand, and it does not replace an original dust bag that the seller forgot to send.',
    serviceTime:
      'We bag your product after intake, when all checks and photos that you ordered are done. It usually takes less than one working day. If we have no bag in a fitting size, we wait for new stock or ask you for another choice.',
    purchaseNotice:
      'The price is a flat ¥5 for the product line, whatever its quantity. Small items share a bag unless you ask us to separate them. Color and material depend on what we have in stock. Very large, heavy or sharp products do not fit into a dust bag; we tell you so if yours is one of them. An original bag stays with the product.',
    serviceGuarantee:
      'If the bag is missing, torn or too small, please tell us while the item is still in our warehouse, and we replace it free of charge. The bag protects against dust only. Moisture, pressure, odors and damage on the way are not covered, and neither are stains or scratches that the product already had when it arrived at our warehouse.',
    effectCaption: 'Illustrative picture; color and size of the bag can vary.',
    instructionsPlaceholder: 'For example: one bag for each shoe.',
    exampleCaption: 'Illustrative video of a handbag in its dust bag.',
  },
  air: {
    description: 'A sleeve of air columns around your product cushions knocks on the way, for a flat ¥20 per product line.',
    introduction:
      'Air columns are rows of separate cushions: when one is punctured, the others hold. We put an inflated sleeve around your product and close it at the top and the bottom, so that knocks from any side are softened. It suits bottles, cosmetics, small appliances and boxes with firm edges. It does not suit sharp products, and it cannot stop what is loose inside a box from moving.',
    serviceTime:
      'We fit the sleeve after intake, when all checks and photos that you ordered are done, usually within one working day. Unusual sizes, for which we cut and join several sleeves, take longer, and so do the days after shopping festivals.',
    purchaseNotice:
      'The price is a flat ¥20 for the product line, whatever its quantity. The sleeve makes your parcel larger, and on some routes size counts for more than weight, so the shipping fee can rise. If you want the sleeve inside the product’s own box, please say so: we then open the box and use it only if it can still be closed.',
    serviceGuarantee:
      'If the sleeve has lost its air before shipping, please tell us while the item is still in our warehouse, and we replace it free of charge. Air pressure changes during a flight and can weaken single columns. The sleeve lowers the risk of damage but does not rule it out: if something breaks on the way, only shipping insurance pays for it.',
    effectCaption: 'Illustrative picture; the sleeve is fitted to your product.',
    instructionsPlaceholder: 'For example: the bottle is made of glass, please protect the neck.',
    exampleCaption: 'Illustrative video of air columns being inflated.',
  },
  epe: {
    description: 'Firm foam parts support a rigid or fragile product from all sides, for a flat ¥30 per product line.',
    introduction:
      'Some products need more than a wrap. We cut firm EPE foam to the shape of your product and build a support around it: at the corners, along the edges and under the parts that stand out. This holds rigid and fragile things such as models, ceramics, lamps and instruments in place. It does not make them unbreakable, and it does not mend weak spots or cracks that they already have.',
    serviceTime:
      'We cut the foam by hand after intake, when all checks and photos that you ordered are done. This usually takes one to two working days, and more for large or complicated shapes. We ask you first if a product cannot be supported safely.',
    purchaseNotice:
      'The price is a flat ¥30 for the product line, whatever its quantity. The foam makes your parcel larger, so the shipping fee can rise on routes where size counts. Please tell us which parts are fragile and whether the product may be taken out of its own box. Furniture, glass panels and products over 60 cm may need a wooden case instead.',
    serviceGuarantee:
      'If the support does not fit or has shifted before we ship it, please tell us while the item is still in our warehouse, and we rebuild it free of charge. The support lowers the risk of damage but cannot rule it out. If something breaks on the way, only shipping insurance pays for it. Damage that we already noted at intake is not covered.',
    effectCaption: 'Illustrative picture; the foam is cut for your product.',
    instructionsPlaceholder: 'For example: the antenna and the left arm break easily.',
    exampleCaption: 'Illustrative video of foam parts being cut and fitted.',
  },
  vacuum: {
    description: 'We press the air out of soft goods so that they take less space, for a flat ¥20 per product line.',
    introduction:
      'Down jackets, blankets, pillows and soft toys are mostly air. We put them into a strong bag, draw the air out and seal it, so that they take up much less space in your parcel and stay dry. The weight remains the same. The service is for soft goods only: leather, fur, shoes, structured bags and anything with hard parts can be damaged and is not pressed.',
    serviceTime:
      'We pack the goods after intake, when all checks and photos that you ordered are done, usually within one working day. Damp goods have to dry first, and bags that lose their seal are packed again, which takes a little longer.',
    purchaseNotice:
      'The price is a flat ¥20 for the product line, whatever its quantity. Creases are normal and go away after airing or steaming. Down needs a day or two to regain its shape, so please open the bag soon after delivery. The shipping fee falls only on routes and for parcels where size counts for more than weight. The bag cannot be used again.',
    serviceGuarantee:
      'If the bag has drawn air before shipping, please tell us while the item is still in our warehouse, and we seal it again free of charge. Bags can lose their seal on the way through pressure or sharp objects. Creases, flattened filling and a shipping fee that stays the same do not mean that the service failed, and are not refunded.',
    effectCaption: 'Illustrative picture; how much space is saved can vary.',
    instructionsPlaceholder: 'For example: press the blanket, but leave the pillow as it is.',
    exampleCaption: 'Illustrative video of a jacket being vacuum-packed.',
  },
  seal: {
    description: 'A tight layer of film around your product keeps it closed and clean, for a flat ¥10 per product line.',
    introduction:
      'We put a film around your product or its box and shrink it with warm air until it lies tight. The film holds lids and sets together, keeps out dust and splashes, and shows at once if somebody has opened the package. It is thin: it does not cushion knocks, does not make the package waterproof and is not the original seal of the maker.',
    serviceTime:
      'We seal your product after intake, when all checks and photos that you ordered are done, usually within one working day. Large boxes that need several pieces of film take longer, and so do the days around shopping festivals.',
    purchaseNotice:
      'The price is a flat ¥10 for the product line, whatever its quantity. Items of one line are sealed together unless you ask us to separate them. The film is shrunk with heat, so we do not use it directly on candles, cosmetics, chocolate, batteries or thin plastics; we seal their box instead, or tell you that it is not possible.',
    serviceGuarantee:
      'If the film is torn or open before shipping, please tell us while the item is still in our warehouse, and we seal it again free of charge. Customs may open any parcel and cut the film. The seal lowers the risk of dirt and lost parts, but it does not protect against knocks. Damage on the way is covered by shipping insurance only.',
    effectCaption: 'Illustrative picture; the film follows the shape of your box.',
    instructionsPlaceholder: 'For example: seal the two boxes separately.',
    exampleCaption: 'Illustrative video of film being shrunk onto a box.',
  },
  kraft: {
    description: 'A padded paper envelope takes the place of a box for a small product, for a flat ¥5 per product line.',
    introduction:
      'Small and flat things travel well without a box. We put your product into a kraft envelope that is lined with bubble film, which is lighter and smaller than a carton. It suits phone cases, jewelry, cards, cables, socks and thin books. It does not suit anything that bends or breaks under pressure, and it does not replace the outer packing of your international parcel.',
    serviceTime:
      'We pack the envelope after intake, when all checks and photos that you ordered are done. It usually takes less than one working day. If your product does not fit, we tell you, and the work waits until you choose another packaging.',
    purchaseNotice:
      'The price is a flat ¥5 for the product line, whatever its quantity. Your product must be small enough for an envelope of 30 × 40 cm and less than 5 cm thick. The seller’s box is removed only if you tell us so; otherwise it has to fit in as well. Please say if several items should be kept apart, so that they do not scratch each other.',
    serviceGuarantee:
      'If the envelope is torn or too small, please tell us while the item is still in our warehouse, and we replace it free of charge. The lining softens light knocks, nothing more. Bent corners, broken parts and other damage on the way are covered by shipping insurance only, and the fee is kept if you change your mind once we have packed it.',
    effectCaption: 'Illustrative picture; the size of the envelope can vary.',
    instructionsPlaceholder: 'For example: remove the box and keep the two necklaces apart.',
    exampleCaption: 'Illustrative video of a product in a padded mailer.',
  },
  'remove-packaging': {
    description: 'We take off the seller’s or the brand’s packaging as far as you tell us to, for a flat ¥5 per product line.',
    introduction:
      'Boxes, bags and filling take up space that you pay for. We remove the packaging that you name, such as the seller’s carton, the brand box or the plastic around each item, and keep the product with everything that belongs to it. We remove nothing that you did not name. Tags and labels on the product itself stay on unless you include them or choose Remove All Tags & Labels.',
    serviceTime:
      'We remove the packaging after intake, when all checks and photos that you ordered are done. It usually takes less than one working day. If it is not clear what you want to keep, we ask you first, and the work waits for your answer.',
    purchaseNotice:
      'The price is a flat ¥5 for the product line, whatever its quantity. Instructions are required: please write exactly what we should remove and what we must keep. Packaging that we have removed is thrown away and cannot be brought back. Sellers rarely take back a product without its packaging, and collectors pay less for it.',
    serviceGuarantee:
      'If we left on something that you asked us to remove, please tell us while the item is still in our warehouse, and we finish the work free of charge. We cannot replace packaging that we removed as you instructed. A product without its box is less protected on the way, and damage that follows from that is not covered by this service.',
    effectCaption: 'Illustrative picture; we remove only what you name.',
    instructionsPlaceholder: 'Required: what to remove and what to keep, such as “remove the box, keep the pouch”.',
    exampleCaption: 'Illustrative video of packaging being removed.',
  },
  'shoe-trees': {
    description: 'Inflated inserts hold your shoes in shape inside the parcel, for a flat ¥5 per product line.',
    introduction:
      'Shoes that travel without support arrive with creases. We put an air-filled insert into each shoe, which holds the toe and the upper in shape and weighs almost nothing. It suits sneakers, leather shoes and low boots, with or without their box. It does not smooth creases that a shoe already has, does not stretch it and is no lasting shoe tree for daily use at home.',
    serviceTime:
      'We fit the inserts after intake, when all checks and photos that you ordered are done. It usually takes less than one working day, and a little longer for many pairs or when a size has to be restocked.',
    purchaseNotice:
      'The price is a flat ¥5 for the product line, whatever the number of pairs. Paper that the seller put into the shoes is replaced by the inserts unless you want to keep it. Sandals, slippers and shoes for small children cannot be filled. Without a shoe box the inserts protect the shape only: please add another packaging against knocks.',
    serviceGuarantee:
      'If an insert is missing or has lost its air before shipping, please tell us while the shoes are still in our warehouse, and we replace it free of charge. Air pressure changes during a flight, so an insert can arrive softer than it left. Creases that come from production or wear, and damage on the way, are not covered by this service.',
    effectCaption: 'Illustrative picture; the inserts are chosen by shoe size.',
    instructionsPlaceholder: 'For example: leave the paper inside and add the inserts.',
    exampleCaption: 'Illustrative video of inserts in a pair of sneakers.',
  },
  'fold-shoebox': {
    description: 'We fold the shoe box flat and send it along with your shoes, for a flat ¥5 per product line.',
    introduction:
      'Keep the shoe box without paying for the air inside it. We take the shoes out, fold the box flat along its edges and put it into the parcel next to them, so that you can set it up again at home. The shoes then travel without their box: add inserts or foam if they need protection. Glued and very stiff boxes can only be folded by cutting an edge, and we do that only if you allow it.',
    serviceTime:
      'We fold the box after intake, when all checks and photos that you ordered are done. It usually takes less than one working day. If the box cannot be folded as you wish, we ask you first, and the work waits for your answer.',
    purchaseNotice:
      'The price is a flat ¥5 for the product line, whatever the number of pairs. Instructions are required: please confirm that we may fold the box, and say whether we may cut an edge if we have to. Folding leaves creases, and a box that was folded is no longer as new. Sellers rarely take shoes back once their box has been folded.',
    serviceGuarantee:
      'If the folded box is missing from the shoes, please tell us while they are still in our warehouse, and we look for it and add it free of charge. Creases, small tears along the edges and a lid that closes less tightly are a normal part of folding and are not refunded. How much you save on shipping depends on the route and is not promised.',
    effectCaption: 'Illustrative picture; some boxes fold less flat than this.',
    instructionsPlaceholder: 'Required: confirm the folding, such as “fold the box, do not cut it”.',
    exampleCaption: 'Illustrative video of a shoe box being folded flat.',
  },
  'remove-tags': {
    description: 'We remove the tags, stickers and labels that you confirm, for a flat ¥5 per product line.',
    introduction:
      'A gift should not show its price, and some customers prefer products without tags. We remove hang tags, price stickers, barcodes and paper labels within the scope that you confirm, and take care not to harm the product. Labels that are sewn in, printed or engraved stay on unless you name them. Safety marks, battery marks and labels that customs requires are never removed.',
    serviceTime:
      'We remove the tags after intake, when all checks and photos that you ordered are done. It usually takes less than one working day. Many items and stickers with strong glue take longer, and if the scope is unclear, we ask you first.',
    purchaseNotice:
      'The price is a flat ¥5 for the product line, whatever its quantity. Instructions are required: please confirm which tags, stickers and labels we should remove, and whether you want to keep them in a bag. Removed tags cannot be put back. Without them a seller usually refuses a return, and the maker may refuse a warranty claim.',
    serviceGuarantee:
      'If we overlooked a tag that you named, please tell us while the item is still in our warehouse, and we remove it free of charge. Traces of glue, small holes from plastic threads and lighter spots under a sticker can remain and are no defect. We are not responsible if a seller refuses a return, or a maker a warranty, because the tags are gone.',
    effectCaption: 'Illustrative picture; we remove only what you confirm.',
    instructionsPlaceholder: 'Required: what to remove, such as “all hang tags and price stickers, keep care labels”.',
    exampleCaption: 'Illustrative video of tags being removed from a shirt.',
  },
  'model-try-on': {
    description: 'Four photos of a model wearing your clothes or shoes, from front, back, left and right, for ¥30 an item.',
    introduction:
      'See how it looks when somebody wears it. One of our models puts on the item that you choose, and we take four photos: front, back, left and right. You find them with your item in the warehouse, together with the height and the size of the model. The photos show the cut and the fall of the fabric. They cannot tell whether the size fits you. Underwear and swimwear are not tried on.',
    serviceTime:
      'We take these photos on certain days of the week, so please allow two to three working days after intake. It takes longer when no model has a matching size, and during shopping festivals.',
    purchaseNotice:
      'The price is ¥30 for each item that is tried on, up to the quantity of your product line. Tags stay on, and the item is worn for a few minutes only, over clean clothes where needed. Tell us if you prefer a woman or a man as the model, or a certain height: we follow your wish if we can. Faces are not shown. Sealed products are opened.',
    serviceGuarantee:
      'If one of the four views is missing or blurred, please tell us while the item is still in our warehouse, and we take it again free of charge. If none of our models can wear your size, we tell you before we start. The photos do not promise that the item will fit you, and the fee is kept when you decide against the item after seeing them.',
    effectCaption: 'Illustrative picture; your photos show your own item.',
    instructionsPlaceholder: 'For example: a woman of about 165 cm, please wear the jacket open.',
    exampleCaption: 'Illustrative video of a model trying on a jacket.',
  },
} satisfies Record<string, CheckoutServiceTexts>;

/**
 * The union of the exact keys above, such as 'manual' | 'basic' | 'speedy-response', so the list
 * of slugs is never kept twice. It depends on satisfies: had the table been annotated as
 * Record<string, CheckoutServiceTexts>, the keys would be plain strings and a wrong slug would
 * compile. Adding an entry extends the union, and renaming one turns uses of the old slug under
 * this type into compile errors. A misspelled key in the table itself is not caught, as it simply
 * becomes a new member. The type is gone at run time, so a string from outside must be checked
 * against the table's own keys before it is used as a slug.
 */
export type CheckoutServiceSlug = keyof typeof CHECKOUT_SERVICE_TEXTS;
