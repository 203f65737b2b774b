/*
 * Shows the menu of top categories beside either the popular page or the grouped list of the
 * chosen one, and a panel over both when it is expanded. `useBrowsing` keeps the choice as ids and
 * derives the root, the row layout and the active group from them on each render. Choosing in the
 * menu, the bar or the panel sets these ids and moves the list, and scrolling the list reports the
 * group at its top back. A group in a newly chosen root waits in `landing` until the new list
 * reports its size.
 */
import { useRef, useState } from 'react';
import { type FlatList, type ScrollViewInstance, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { CatalogRepository } from '@/core/contracts/catalog';
import {
  buildCategoryDirectory,
  type CategoryDirectoryNode,
  directoryRoot,
} from '@/features/catalog/directory/categoryDirectory';
import { CategoryMenu, ENTRY_HEIGHT } from '@/features/catalog/directory/CategoryMenu';
import { DIRECTORY_TEXTS } from '@/features/catalog/directory/categoryNames';
import { type CategoryRow, categoryRows } from '@/features/catalog/directory/categoryRows';
import { GroupBar } from '@/features/catalog/directory/GroupBar';
import { GroupList } from '@/features/catalog/directory/GroupList';
import { GroupPanel } from '@/features/catalog/directory/GroupPanel';
import { PopularPage } from '@/features/catalog/directory/PopularPage';
import { categoryColors } from '@/features/catalog/directory/tokens';
import { useCardSize } from '@/features/catalog/directory/useCardSize';
import { useCategories } from '@/features/catalog/useCategories';
import { Image } from '@/platform/image';
import { categoryAssets } from '@/ui/assets/categories';
import { CommerceHeader } from '@/ui/commerce/CommerceHeader';
import { ui } from '@/ui/commerce/styles';
import { useBackLayers } from '@/ui/hooks/useBackLayers';
import { useTexts } from '@/ui/hooks/useTexts';
import { goBack, openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

type Props = { catalog?: Pick<CatalogRepository, 'getCategories'> };

/** All categories. Top categories on the left, the subcategories of the selected one on the right. */
export function CategoryDirectoryScreen({ catalog }: Props) {
  const text = useTexts(DIRECTORY_TEXTS);
  const { bottom } = useSafeAreaInsets();
  const state = useCategories(catalog);
  const directory = buildCategoryDirectory(state.categories);
  const browsing = useBrowsing(directory.roots);
  const { root, card, layout, group, isExpanded, chooseRoot, chooseGroup, expand, menu, list, passGroup, land } = browsing;
  // Going back closes the open panel first, as the header's back button does.
  useBackLayers([{ open: isExpanded, close: () => expand(false) }]);

  const open = ({ slug }: CategoryDirectoryNode) => openPage({ pathname: '/category/[category]', params: { category: slug } });
  // A tag with children is shown inside the directory, scrolled to its place under its top
  // category. A tag without children, or one whose top category isn't found, opens its own page.
  const chooseTag = (tag: CategoryDirectoryNode) => {
    const top = directoryRoot(directory.roots, tag.id);
    if (top && tag.children.length > 0) chooseRoot(top, tag.id);
    else open(tag);
  };
  // The bar's key remounts it for each root, so measured tabs of another root aren't reused. The
  // list's key also contains the columns and the card height, because its row heights and offsets
  // depend on them. While the panel is open, the columns below it are hidden from screen readers.
  return (
    <View style={styles.page}>
      <View testID="category-header" style={styles.header}>
        <CommerceHeader
          title={text.title}
          titleStyle={styles.title}
          onBack={() => (isExpanded ? expand(false) : goBack())}
          action={
            <Pressable role="button" aria-label={text.search} onPress={() => openPage('/search')} style={ui.iconButton}>
              <Image source={categoryAssets.search} style={styles.icon} />
            </Pressable>
          }
        />
      </View>
      <View style={styles.body}>
        <View aria-hidden={isExpanded} style={styles.columns}>
          <CategoryMenu ref={menu} roots={directory.roots} chosen={root} onChoose={chooseRoot} />
          <View style={[styles.shelves, { paddingBottom: bottom }]}>
            {root && layout ? (
              <>
                <GroupBar
                  key={root.id}
                  groups={layout.groups}
                  active={group}
                  isExpanded={isExpanded}
                  onChoose={chooseGroup}
                  onExpand={() => expand(true)}
                />
                <GroupList
                  key={`${root.id} ${card.columns} ${card.height}`}
                  ref={list}
                  layout={layout}
                  card={card}
                  onOpen={open}
                  onPass={passGroup}
                  onReady={land}
                />
              </>
            ) : (
              <PopularPage state={state} directory={directory} onOpen={open} onChooseTag={chooseTag} />
            )}
          </View>
        </View>
        {isExpanded && root && layout && (
          <GroupPanel
            root={root}
            groups={layout.groups}
            active={group}
            onChoose={chooseGroup}
            onOpen={open}
            onClose={() => expand(false)}
          />
        )}
      </View>
    </View>
  );
}

/** The selected top category and group. A tab scrolls the list, and scrolling the list selects the tab. */
function useBrowsing(roots: CategoryDirectoryNode[]) {
  // Ids are kept instead of nodes, so the choice survives when `roots` is rebuilt with new
  // objects.
  const [rootId, setRootId] = useState<string>();
  const [groupId, setGroupId] = useState<string>();
  // Only the wish for the panel. It counts as expanded only while a root is found, so the panel
  // can't stay open over the popular page.
  const [wantsPanel, expand] = useState(false);
  const menu = useRef<ScrollViewInstance>(null);
  const list = useRef<FlatList<CategoryRow>>(null);
  /** The group to scroll to when the list has rendered. */
  const landing = useRef<string>(undefined);

  const card = useCardSize();
  const root = roots.find(({ id }) => id === rootId);
  // Undefined without a root, which makes the screen show the popular page.
  const layout = root && categoryRows(root, card.columns, card.height, card.headingHeight);
  // Falls back to the first group if none was chosen or the stored id doesn't belong to this root.
  const group = layout?.groups.find(({ id }) => id === groupId) ?? layout?.groups[0];
  // An unknown or undefined id scrolls to the top. The offsets come from the layout of the same
  // render, so a call for another root has to wait until that root has rendered.
  const scrollTo = (id: string | undefined) =>
    list.current?.scrollToOffset({ offset: layout?.offsets.get(id ?? '') ?? 0, animated: false });

  return {
    root,
    card,
    layout,
    group,
    isExpanded: wantsPanel && root !== undefined,
    expand,
    menu,
    list,

    // Without a root this returns to the popular page. The menu scrolls in steps of the entry
    // height: for the root at index 5 it moves to (5 - 2) * 48 = 144, and for the first three
    // roots it stays at 0.
    chooseRoot(chosen?: CategoryDirectoryNode, itsGroup?: string) {
      // The list of the current root is already there and can scroll at once. Another root mounts
      // a new list, so the group is stored for `land`. Storing undefined also drops a target that
      // was still waiting.
      if (chosen && chosen === root) scrollTo(itsGroup);
      else landing.current = itsGroup;
      setRootId(chosen?.id);
      setGroupId(itsGroup);
      expand(false);
      // keeps the entries before it visible
      if (chosen) menu.current?.scrollTo({ y: Math.max(0, (roots.indexOf(chosen) - 2) * ENTRY_HEIGHT), animated: false });
    },
    // Serves the bar and the panel alike. The list stays mounted under the panel, so it can scroll
    // while the panel closes.
    chooseGroup({ id }: CategoryDirectoryNode) {
      setGroupId(id);
      expand(false);
      scrollTo(id);
    },
    // Only selects and doesn't scroll, because the movement came from the list itself.
    passGroup: (passed: CategoryDirectoryNode | undefined) => setGroupId(passed?.id),
    land() {
      // The list calls this each time its content size changes. The target is cleared after its
      // first use, so that a later change of size doesn't pull the customer back to it.
      if (!landing.current) return;
      scrollTo(landing.current);
      landing.current = undefined;
    },
  };
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: categoryColors.surface },
  header: { borderBottomWidth: 1, borderBottomColor: categoryColors.border },
  title: { fontSize: 20, lineHeight: 28, color: categoryColors.title },
  icon: { width: 24, height: 24 },
  body: { flex: 1 },
  columns: { flex: 1, flexDirection: 'row' },
  shelves: { flex: 1 },
});
