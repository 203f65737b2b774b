import type { CatalogCategory } from '@/core/contracts/catalog';
import { type CategoryNavigationEntry, categoryNavigation } from '@/core/rules/categoryTree';
import { popularCategoryCodes, popularTagCodes } from '@/features/catalog/directory/popularCodes';

export type CategoryDirectoryNode = CategoryNavigationEntry & { children: CategoryDirectoryNode[] };

export type CategoryDirectory = {
  roots: CategoryDirectoryNode[];
  /** In the order in which they are shown. */
  byId: Map<string, CategoryDirectoryNode>;
};

/** The categories as a tree. Below a hidden one, the visible ones move up into its place. */
export function buildCategoryDirectory(categories: CatalogCategory[]): CategoryDirectory {
  const byId = new Map(categoryNavigation(categories).map((entry) => [entry.id, nodeOf(entry)]));
  const parents = new Map(categories.map(({ id, parentId }) => [id, parentId]));
  const roots: CategoryDirectoryNode[] = [];
  for (const node of byId.values()) {
    // parents that lead in a circle end where they began
    const passed = new Set([node.id]);
    let parentId = node.parentId;
    while (parentId && !byId.has(parentId) && !passed.has(parentId)) {
      passed.add(parentId);
      parentId = parents.get(parentId) ?? null;
    }
    const parent = parentId && !passed.has(parentId) ? byId.get(parentId) : undefined;
    (parent?.children ?? roots).push(node);
  }
  return { roots, byId };
}

const nodeOf = (entry: CategoryNavigationEntry): CategoryDirectoryNode => ({ ...entry, children: [] });

/** What is shown as cards: the categories that have none below them. */
export const directoryLeaves = (node: CategoryDirectoryNode): CategoryDirectoryNode[] =>
  node.children.length > 0 ? node.children.flatMap(directoryLeaves) : [node];

const holds = (node: CategoryDirectoryNode, id: string): boolean =>
  node.id === id || node.children.some((child) => holds(child, id));

export const directoryRoot = (roots: CategoryDirectoryNode[], id: string): CategoryDirectoryNode | undefined =>
  roots.find((root) => holds(root, id));

const POPULAR_CARDS = 30;

/** What the directory opens with. A catalogue without any of the popular categories shows its first ones. */
export function popularSelection({ roots, byId }: CategoryDirectory) {
  const byCode = new Map(Array.from(byId.values(), (node) => [node.code, node]));
  const nodesOf = (codes: string[]) => codes.flatMap((code) => byCode.get(code) ?? []);
  const popular = nodesOf(popularCategoryCodes);
  return {
    tags: nodesOf(popularTagCodes),
    isPopular: popular.length > 0,
    cards: popular.length > 0 ? popular : roots.flatMap(directoryLeaves).slice(0, POPULAR_CARDS),
  };
}
