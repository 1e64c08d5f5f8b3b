import { expect, it } from 'vitest';
import { gatherOperations } from './gatherOperations';

class Door {
  private readonly room = 'hall';
  readonly open = (): string => this.room;
}

class Window {
  private readonly room = 'attic';
  readonly shut = (): string => this.room;
  clean(): void {}
}

it('each concern keeps its own fields, and two never answer to one name', () => {
  const operations = gatherOperations([new Door(), new Window()], { keeper: null });
  expect(Object.keys(operations)).toEqual(['open', 'shut', 'keeper']);
  expect([operations.open(), operations.shut()]).toEqual(['hall', 'attic']);
  // @ts-expect-error A method isn't handed over.
  expect(operations.clean).toBeUndefined();
  // @ts-expect-error Nor is there anything to call when two answer.
  expect(() => gatherOperations([new Door()], { open: () => 'shed' }).open()).toThrow('"open"');
});
