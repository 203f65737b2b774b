import type { CatalogCategory } from '@/core/contracts/catalog';
import { type CategoryNavigationEntry, categoryNavigation } from '@/core/rules/categoryTree';
import { popularCategoryCodes, popularTagCodes } from '@/features/catalog/directory/popularCodes';

export type CategoryDirectoryNode = CategoryNavigationEntry & { children: CategoryDirectoryNode[] };

export type CategoryDirectory = {
  roots: CategoryDirectoryNode[];
  /** All nodes, in display order. */
  byId: Map<string, CategoryDirectoryNode>;
};

/** Builds the tree of visible categories. The children of a hidden category move up to its parent. */
export function buildCategoryDirectory(categories: CatalogCategory[]): CategoryDirectory {
  const byId = new Map(categoryNavigation(categories).map((entry) => [entry.id, nodeOf(entry)]));
  const parents = new Map(categories.map(({ id, parentId }) => [id, parentId]));
  const roots: CategoryDirectoryNode[] = [];
  for (const node of byId.values()) {
    // stops if the parents form a circle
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

/** All categories below a node that have no subcategories. They are shown as cards. */
export const directoryLeaves = (node: CategoryDirectoryNode): CategoryDirectoryNode[] =>
  node.children.length > 0 ? node.children.flatMap(directoryLeaves) : [node];

const holds = (node: CategoryDirectoryNode, id: string): boolean =>
  node.id === id || node.children.some((child) => holds(child, id));

export const directoryRoot = (roots: CategoryDirectoryNode[], id: string): CategoryDirectoryNode | undefined =>
  roots.find((root) => holds(root, id));

const POPULAR_CARDS = 30;

/** The popular categories. If the catalogue has none of them, the first categories of the directory instead. */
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
