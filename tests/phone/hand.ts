import { inspect } from 'node:util';

import type { Phone } from './system/phone';
import { allIn, isText, textIn, type View } from './system/view';

/** Nobody reads a page in less time. It passes on the clock of the phone, so a test doesn't wait for it. */
const READING_MS = 1000;
/** A page that shows nothing for this long won't do it later. */
const PATIENCE_MS = 20_000;

export type Hand = ReturnType<typeof createHand>;

const isDialog = ({ name }: View) => name === 'ModalHostView';

/** What a customer does with the phone, and sees. */
export function createHand(phone: Phone) {
  /** It covers everything else, and gets the back button. */
  const openDialog = () => phone.visible().filter(isDialog).at(-1);
  const texts = () => phone.visible().filter(isText).map(textIn);

  async function find(what: string | RegExp, nameOf: (view: View) => unknown): Promise<View> {
    const isIt = (view: View) => (typeof what === 'string' ? nameOf(view) === what : what.test(String(nameOf(view) ?? '')));
    for (let waited = 0; waited < PATIENCE_MS; waited += READING_MS) {
      await phone.pass(READING_MS);
      const dialog = openDialog();
      const found = (dialog ? allIn(dialog) : phone.visible()).filter(isIt).at(-1);
      if (found) return found;
    }
    throw new Error(`The phone doesn’t show ${inspect(what)}, but: ${texts().join(' | ')}`);
  }

  return {
    /** All visible texts. */
    texts,
    /** Waits until this text is visible. */
    sees: async (text: string | RegExp) => void (await find(text, (view) => isText(view) && textIn(view))),
    /** Presses the uppermost button with this name. */
    async press(name: string | RegExp): Promise<void> {
      const button = await find(name, (view) => view.props.accessible && (view.props.accessibilityLabel ?? textIn(view)));
      const { left, top, width, height } = phone.placeOf(button)!;
      const finger = { identifier: 0, target: button.tag, pageX: left + width / 2, pageY: top + height / 2 };
      const touch = (touches: object[]) => ({ ...finger, timestamp: phone.now(), touches, changedTouches: [finger] });
      phone.emitInput(button, 'topTouchStart', touch([finger]));
      await phone.pass(80);
      phone.emitInput(button, 'topTouchEnd', touch([]));
      await phone.pass(READING_MS);
    },
    /** Replaces the text in the field with this name. */
    async fill(name: string, text: string): Promise<void> {
      const field = await find(name, (view) => view.name === 'AndroidTextInput' && view.props.accessibilityLabel);
      phone.emitInput(field, 'topFocus');
      phone.emitInput(field, 'topChange', { text, eventCount: phone.now() });
      phone.emitInput(field, 'topBlur');
    },
    async pressBack(): Promise<void> {
      const dialog = openDialog();
      if (dialog) phone.emitInput(dialog, 'topRequestClose');
      else phone.emitToApp('hardwareBackPress');
      await phone.pass(READING_MS);
    },
    async openLink(path: string): Promise<void> {
      phone.emitToApp('url', { url: `velmora-native:/${path}` });
      await phone.pass(READING_MS);
    },
  };
}
