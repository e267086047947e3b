import type { DepartmentNode } from '../records';

export interface IndexedDepartment extends DepartmentNode {
  /** The path from the top-level department to this one, which is the last entry. */
  parents: readonly DepartmentNode[];
}

/** All departments by id. A department comes before those below it. */
export type DepartmentIndex = ReadonlyMap<string, IndexedDepartment>;

export const isNode = (node: DepartmentNode | null): node is DepartmentNode => !!node;

export function indexDepartments(
  tree: readonly (DepartmentNode | null)[] | null | undefined,
): DepartmentIndex {
  const index = new Map<string, IndexedDepartment>();
  const add = (nodes: readonly (DepartmentNode | null)[], above: readonly DepartmentNode[]) => {
    for (const node of nodes.filter(isNode)) {
      const parents = [...above, node];
      index.set(node.id, { ...node, parents });
      add(node.nodes ?? [], parents);
    }
  };
  add(tree ?? [], []);
  return index;
}
