import { type CategoryDirectoryNode, directoryLeaves } from '@/features/catalog/directory/categoryDirectory';

export type CategoryRow = {
  key: string;
  group: CategoryDirectoryNode;
  /** True for the row with the group's name, which has no cards. */
  heading: boolean;
  items: CategoryDirectoryNode[];
  offset: number;
  height: number;
};

export type CategoryRowLayout = {
  groups: CategoryDirectoryNode[];
  rows: CategoryRow[];
  /** The position of each group's heading, by group id. */
  offsets: Map<string, number>;
  height: number;
};

const ROW_GAP = 8;
const GROUP_GAP = 16;

/** The rows of a top category with their computed positions, so the list can jump to a group without measuring rows. */
export function categoryRows(
  primary: CategoryDirectoryNode,
  columns: number,
  cardHeight: number,
  headingHeight: number,
): CategoryRowLayout {
  const groups = primary.children.length > 0 ? primary.children : [primary];
  const rows: CategoryRow[] = [];
  const offsets = new Map<string, number>();
  let offset = 0;
  const add = (row: Omit<CategoryRow, 'offset'>) => {
    rows.push({ ...row, offset });
    offset += row.height;
  };
  for (const group of groups) {
    offsets.set(group.id, offset);
    add({ key: `heading-${group.id}`, group, heading: true, items: [], height: headingHeight });
    const leaves = directoryLeaves(group);
    for (let start = 0; start < leaves.length; start += columns) {
      const isLast = start + columns >= leaves.length;
      add({
        key: `${group.id}-${start}`,
        group,
        heading: false,
        items: leaves.slice(start, start + columns),
        height: cardHeight + (isLast ? GROUP_GAP : ROW_GAP),
      });
    }
  }
  return { groups, rows, offsets, height: offset };
}

/** The group at the top of the visible part. */
export const groupAt = ({ groups, offsets }: CategoryRowLayout, scrolled: number): CategoryDirectoryNode | undefined =>
  groups.filter(({ id }) => (offsets.get(id) ?? 0) <= scrolled + 1).at(-1) ?? groups[0];
