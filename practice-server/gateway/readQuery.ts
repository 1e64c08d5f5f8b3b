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
import { DEEPEST_QUERY, MOST_ANSWERS_OF_A_KIND, MOST_QUERY_ALIASES, MOST_QUERY_TOKENS } from '../ground/limits';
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
  for (const [name, answers] of listAnswers(query)) {
    if (answers.size > MOST_ANSWERS_OF_A_KIND) {
      throw new GraphQLError(`The query asks for ${name} more than ${MOST_ANSWERS_OF_A_KIND} times.`);
    }
  }
  const [error] = validate(schema, query);
  if (error) throw error;
  return query;
}

/** By what is asked for: the names under which it is to be answered. */
function listAnswers({ definitions }: DocumentNode): Map<string, Set<string>> {
  const answers = new Map<string, Set<string>>();
  const seen = new Set<string>();
  const add = ({ selections }: SelectionSetNode): void => {
    for (const selection of selections) {
      if (selection.kind === Kind.INLINE_FRAGMENT) add(selection.selectionSet);
      else if (selection.kind === Kind.FRAGMENT_SPREAD) addFragment(selection.name.value);
      else {
        const name = selection.name.value;
        answers.set(name, (answers.get(name) ?? new Set()).add(selection.alias?.value ?? name));
      }
    }
  };
  const addFragment = (name: string): void => {
    if (seen.has(name)) return;
    seen.add(name);
    for (const definition of definitions) {
      if (definition.kind === Kind.FRAGMENT_DEFINITION && definition.name.value === name) add(definition.selectionSet);
    }
  };
  for (const definition of definitions) {
    if (definition.kind === Kind.OPERATION_DEFINITION) add(definition.selectionSet);
  }
  return answers;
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
