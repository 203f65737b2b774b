/*
 * Draws the history panel over the page and runs the customer's commands on saved conversations. A
 * guest sees a sign-in link and the list isn't mounted, so nothing is requested; otherwise a paged
 * list is loaded for the text in the search field. Tapping a row asks the caller to open it, and
 * its menu leads to pinning, renaming and deleting. These go to the repository with the version
 * from the row, then the caller is told, then the list is read again. The commands block the rows
 * together, and their failures appear above the list.
 */
import { useRef, useState } from 'react';
import { Keyboard, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { AiConversation, AiConversationSummary, AiRepository } from '@/core/contracts/assistant';
import { readDate } from '@/core/rules/dates';
import { AiIcon, AiIconButton } from '@/features/assistant/AiIcon';
import { aiErrorMessage } from '@/features/assistant/errors';
import { ConversationMenu } from '@/features/assistant/history/ConversationMenu';
import { DeleteDialog, RenameDialog } from '@/features/assistant/history/ConversationDialogs';
import { aiColors, aiFonts } from '@/features/assistant/tokens';
import { shortDate } from '@/platform/shortDate';
import { VelmoraList } from '@/ui/brand/VelmoraList';
import { LinkButton } from '@/ui/commerce/controls';
import { useCommand } from '@/ui/hooks/useCommand';
import { useKeyboardSpace } from '@/ui/hooks/useKeyboardHeight';
import { usePagedList } from '@/ui/hooks/usePagedList';
import { useSettled } from '@/ui/hooks/useSettled';
import { Pressable } from '@/ui/Pressable';
import { SearchInput } from '@/ui/SearchInput';

type Props = {
  repository: Pick<AiRepository, 'history' | 'change' | 'remove'>;
  authenticated: boolean;
  onClose(): void;
  /** Returns whether the conversation is open, or throws the reason. */
  onOpen(id: string): Promise<boolean>;
  /**
   * Neither this nor `onLogin` closes the panel here, so that is left to the caller.
   */
  onNew(): void;
  onLogin(): void;
  /**
   * Gets the copy that the backend returned for a new title or pin, so that an open conversation
   * can take it over.
   */
  onChanged(conversation: AiConversation): void;
  onDeleted(id: string): void;
};

/** The customer's conversations, beside the one that is open. */
export function AiHistory({ repository, authenticated, onClose, onNew, onLogin, ...on }: Props) {
  const { top, bottom } = useSafeAreaInsets();
  // the list then ends above the keyboard
  const isTyping = useKeyboardSpace() > 0;
  // Held here because the button that toggles it is in the heading, while the field is drawn by
  // `Conversations`.
  const [isSearching, setSearching] = useState(false);
  return (
    <View aria-modal style={StyleSheet.absoluteFill}>
      <Pressable role="button" aria-label="Close history" onPress={onClose} style={styles.beside} />
      <View style={[styles.panel, { paddingTop: top + 8, paddingBottom: isTyping ? 0 : bottom + 16 }]}>
        <View style={styles.heading}>
          <Text role="heading" style={styles.title}>
            History
          </Text>
          {authenticated && (
            <AiIconButton name="search" label="Search history" plain onPress={() => setSearching(!isSearching)} />
          )}
        </View>
        {authenticated ? (
          <Conversations repository={repository} isSearching={isSearching} onClose={onClose} {...on} />
        ) : (
          <View style={styles.guest}>
            <Text style={styles.muted}>Sign in to view your saved conversations.</Text>
            <LinkButton label="Sign in" onPress={onLogin} />
          </View>
        )}
        {!isTyping && (
          <Pressable role="button" aria-label="New chat" onPress={onNew} style={styles.newChat}>
            <AiIcon name="newChat" size={20} />
            <Text style={styles.newChatText}>New chat</Text>
          </Pressable>
        )}
      </View>
    </View>
  );
}

type SearchProps = { typed: string; onType(text: string): void; onSubmit(): void };

const Search = ({ typed, onType, onSubmit }: SearchProps) => (
  <View style={styles.search}>
    <SearchInput
      autoFocus
      aria-label="Search conversations"
      placeholder="Search"
      placeholderTextColor={aiColors.placeholder}
      value={typed}
      onChangeText={onType}
      onSubmitEditing={onSubmit}
      style={styles.field}
    />
    <AiIconButton name="search" label="Submit history search" plain onPress={onSubmit} />
  </View>
);

/**
 * How long typing must pause before the text is searched for.
 */
const PAUSE_MS = 250;

type ListProps = Pick<Props, 'repository' | 'onClose' | 'onOpen' | 'onChanged' | 'onDeleted'> & { isSearching: boolean };

function Conversations({ repository, isSearching, onClose, onOpen, onChanged, onDeleted }: ListProps) {
  const [text, setText] = useState('');
  // The field keeps the raw text, the search uses the trimmed one: "red" and "red " have the same
  // list key, so a space at the end starts no new search.
  const typed = text.trim();
  /** The text for which the customer didn't want to wait. */
  const [submitted, setSubmitted] = useState('');
  // An empty text doesn't wait, so clearing the field brings the whole history back at once. A
  // submitted text doesn't wait either: after submitting "red" the search may start, but typing on
  // to "reds" makes it wait for the pause again.
  const isSettled = useSettled(typed, { afterMs: PAUSE_MS, startsSettled: true }) || typed === '' || typed === submitted;
  // How many items the pages so far have delivered, which is the offset of the next page. Nothing
  // drawn depends on it, so a ref is enough.
  const received = useRef(0);
  const history = usePagedList(
    ['assistant history', typed],
    async (page, ticket) => {
      // Counts what really came instead of assuming a page size: if page 1 brings 20 items, page 2
      // asks from offset 20, and with 7 more the next offset is 27. Page 1 starts from 0 again,
      // also after a reload or for another text.
      const offset = page === 1 ? 0 : received.current;
      const { items, hasMore } = await ticket.whileCurrent(repository.history(typed, offset));
      // Written only after the answer is here, so a failed request leaves the offset as it was and
      // another attempt asks for the same items.
      received.current = offset + items.length;
      // The backend tells whether there is more, but not how much. Infinity is above any number of
      // items held, and 0 is above none.
      return { items, total: hasMore ? Infinity : 0 };
    },
    { keyOf, enabled: isSettled },
  );
  // `isSettled` is still the value of the last render here. If it was false, `setSubmitted` makes
  // it true and thereby enables the list. If it was true, neither the key nor `enabled` changes,
  // so only an explicit reload asks again.
  const submit = () => {
    Keyboard.dismiss();
    setSubmitted(typed);
    if (isSettled) void history.reload();
  };

  // These three hold the row that the menu, the rename dialog or the delete dialog is about. Each
  // keeps the summary as it was when the customer chose it, including the version that is sent
  // later.
  const [menu, setMenu] = useState<AiConversationSummary>();
  const [renamed, setRenamed] = useState<AiConversationSummary>();
  const [removed, setRemoved] = useState<AiConversationSummary>();
  // Renaming and pinning share this command. If the backend refuses, the two steps after the
  // request don't run, and the reason stays in `change.failure`.
  const change = useCommand(async ({ id, version }: AiConversationSummary, patch: { title: string } | { pinned: boolean }) => {
    onChanged(await repository.change(id, { ...patch, expectedVersion: version }));
    // Not awaited, so the command ends with the backend's answer and a waiting dialog doesn't stay
    // for the reload.
    void history.reload();
  });
  const remove = useCommand(async ({ id, version }: AiConversationSummary) => {
    await repository.remove(id, version);
    // Only after the backend has removed it: a failure must not make the caller drop a
    // conversation that still exists.
    onDeleted(id);
    void history.reload();
  });
  // The panel closes only if the conversation is open. With false it stays without a message of
  // its own, and a thrown reason is shown above the list.
  const open = useCommand(async (id: string) => {
    if (await onOpen(id)) onClose();
  });
  // One running command disables the rows, so that no second one starts from a row whose version
  // is about to change.
  const isBusy = change.busy || remove.busy || open.busy;
  const commands = [change, remove, open];
  // A failed command comes before a failure of the list. If several have failed, the order of
  // `commands` decides.
  const error = commands.find(({ failure }) => failure)?.failure?.error ?? history.error;
  // The failures of the commands are dismissed first, because they would otherwise stay in front
  // of whatever the list reports next.
  const reload = () => {
    for (const { dismiss } of commands) dismiss();
    history.retry();
  };

  // The menu and the dialogs come after the list, since later siblings are drawn over earlier
  // ones.
  return (
    <View style={styles.list}>
      {isSearching && <Search typed={text} onType={setText} onSubmit={submit} />}
      {!!error && (
        <View role="alert" aria-live="polite" style={styles.failure}>
          <Text style={styles.failureText}>{aiErrorMessage(error)}</Text>
          <LinkButton label="Reload history" onPress={reload} />
        </View>
      )}
      <VelmoraList
        // a failure is shown above the list
        of={{ ...history, error: undefined, moreFailed: false }}
        keyOf={keyOf}
        loadsAtEnd
        look={{ background: aiColors.canvas, padding: 0, gap: 0 }}
        renderItem={(item) => (
          <Row item={item} disabled={isBusy} onOpen={() => void open.run(item.id)} onMore={() => setMenu(item)} />
        )}
        failure={<View />}
        loading="Loading history"
        empty={<Text style={styles.muted}>{typed ? 'No conversations found' : 'Your conversations will appear here.'}</Text>}
      />
      {menu && (
        <ConversationMenu
          pinned={menu.pinned}
          onClose={() => setMenu(undefined)}
          onDelete={() => setRemoved(menu)}
          onRename={() => setRenamed(menu)}
          onPin={() => void change.run(menu, { pinned: !menu.pinned })}
        />
      )}
      {renamed && (
        <RenameDialog
          title={renamed.title}
          onClose={() => setRenamed(undefined)}
          onSave={(title) => change.run(renamed, { title })}
        />
      )}
      {removed && (
        <DeleteDialog title={removed.title} onClose={() => setRemoved(undefined)} onDelete={() => remove.run(removed)} />
      )}
    </View>
  );
}

/**
 * Outside the component, so that the paged list and the drawn list get the same function in each
 * render.
 */
const keyOf = ({ id }: AiConversationSummary) => id;

type RowProps = { item: AiConversationSummary; disabled: boolean; onOpen(): void; onMore(): void };

/**
 * The labels contain the title, because a screen reader would otherwise read the same two buttons
 * for every row.
 */
const Row = ({ item: { title, updatedAt }, disabled, onOpen, onMore }: RowProps) => (
  <View style={styles.row}>
    <Pressable role="button" aria-label={`Open ${title}`} disabled={disabled} onPress={onOpen} style={styles.open}>
      <Text numberOfLines={1} style={styles.rowTitle}>
        {title}
      </Text>
      <Text style={styles.date}>{shortDate(readDate(updatedAt))}</Text>
    </Pressable>
    <AiIconButton name="more" label={`Options for ${title}`} plain disabled={disabled} onPress={onMore} />
  </View>
);

const { border, canvas, danger, ink, muted, surface } = aiColors;

/**
 * The width of `beside` and the left margin of `panel` must stay equal: on a screen 360 wide, the
 * strip that closes the history covers 86 and the panel the other 274.
 */
const styles = StyleSheet.create({
  beside: { position: 'absolute', top: 0, bottom: 0, left: 0, width: 86 },
  panel: { flex: 1, marginLeft: 86, paddingHorizontal: 16, gap: 8, backgroundColor: canvas },
  heading: { minHeight: 44, flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, ...aiFonts.semibold, fontSize: 20, lineHeight: 28, color: ink },
  search: {
    minHeight: 44,
    paddingLeft: 12,
    paddingRight: 5,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 12,
    backgroundColor: surface,
  },
  field: { ...aiFonts.regular, fontSize: 15, color: ink },
  guest: { flex: 1, paddingTop: 24, gap: 12, alignItems: 'flex-start' },
  muted: { paddingVertical: 16, ...aiFonts.regular, fontSize: 14, lineHeight: 20, color: muted },
  list: { flex: 1, gap: 8 },
  failure: { paddingVertical: 8, gap: 4 },
  failureText: { ...aiFonts.regular, fontSize: 13, lineHeight: 18, color: danger },
  row: { minHeight: 55, flexDirection: 'row', alignItems: 'center', borderBottomWidth: 1, borderBottomColor: border },
  open: { flex: 1, minHeight: 55, justifyContent: 'center' },
  rowTitle: { ...aiFonts.medium, fontSize: 15, lineHeight: 20, color: ink },
  date: { ...aiFonts.regular, fontSize: 12, lineHeight: 16, color: muted },
  newChat: {
    minHeight: 48,
    gap: 8,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 24,
    backgroundColor: ink,
  },
  newChatText: { ...aiFonts.medium, fontSize: 15, lineHeight: 20, color: surface },
});
