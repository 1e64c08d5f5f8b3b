import {
  GraphQLError,
  Kind,
  parse,
  validate,
  type DocumentNode,
  type FragmentDefinitionNode,
  type SelectionNode,
  type SelectionSetNode,
} from 'graphql';
import { DEEPEST_QUERY, MOST_QUERY_ALIASES, MOST_QUERY_TOKENS } from '../limits';
import { schema } from './schema';

interface Size {
  readonly depth: number;
  readonly aliases: number;
}

const nothing: Size = { depth: 0, aliases: 0 };

/** Throws what is wrong with the query. Checking a large one would take longer than answering it. */
export function readQuery(source: string): DocumentNode {
  const query = parse(source, { maxTokens: MOST_QUERY_TOKENS });
  const { depth, aliases } = measureQuery(query);
  if (depth > DEEPEST_QUERY) throw new GraphQLError(`The query goes more than ${DEEPEST_QUERY} levels deep.`);
  if (aliases > MOST_QUERY_ALIASES) throw new GraphQLError(`The query has more than ${MOST_QUERY_ALIASES} aliases.`);
  const [error] = validate(schema, query);
  if (error) throw error;
  return query;
}

/** With each fragment counted wherever it is used. */
function measureQuery({ definitions }: DocumentNode): Size {
  const fragments = new Map<string, FragmentDefinitionNode | Size>();
  for (const definition of definitions) {
    if (definition.kind === Kind.FRAGMENT_DEFINITION) fragments.set(definition.name.value, definition);
  }

  const measureFragment = (name: string): Size => {
    const fragment = fragments.get(name) ?? nothing;
    if (!('kind' in fragment)) return fragment;
    // One that holds itself is refused later on.
    fragments.set(name, nothing);
    const size = measure(fragment.selectionSet);
    fragments.set(name, size);
    return size;
  };
  const measureSelection = (selection: SelectionNode): Size => {
    if (selection.kind === Kind.FRAGMENT_SPREAD) return measureFragment(selection.name.value);
    const { depth, aliases } = selection.selectionSet ? measure(selection.selectionSet) : nothing;
    if (selection.kind === Kind.INLINE_FRAGMENT) return { depth, aliases };
    return { depth: depth + 1, aliases: aliases + (selection.alias ? 1 : 0) };
  };
  const measure = ({ selections }: SelectionSetNode): Size => add(selections.map(measureSelection));

  const operations = definitions.filter((definition) => definition.kind === Kind.OPERATION_DEFINITION);
  return add(operations.map((operation) => measure(operation.selectionSet)));
}

function add(sizes: readonly Size[]): Size {
  return {
    depth: Math.max(0, ...sizes.map((size) => size.depth)),
    aliases: sizes.reduce((sum, size) => sum + size.aliases, 0),
  };
}
