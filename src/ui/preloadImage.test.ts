import { afterEach, beforeEach, expect, it, vi } from 'vitest';

class FakeImage extends EventTarget {
  static started: FakeImage[] = [];
  decoding = '';
  private address = '';

  get src(): string {
    return this.address;
  }

  set src(address: string) {
    this.address = address;
    FakeImage.started.push(this);
  }
}

const startedAddresses = (): string[] => FakeImage.started.map((image) => image.src);
const end = (index: number, event: 'load' | 'error'): boolean =>
  FakeImage.started[index]!.dispatchEvent(new Event(event));
const settle = (): Promise<void> => new Promise((resolve) => setImmediate(resolve));
let module: typeof import('./preloadImage');

beforeEach(async () => {
  FakeImage.started = [];
  vi.stubGlobal('Image', FakeImage);
  vi.resetModules();
  module = await import('./preloadImage');
});
afterEach(() => vi.unstubAllGlobals());

it('loads an address once, also when it fails', async () => {
  const loads = [module.preloadImage(' a.png '), module.preloadImage('a.png')];
  expect(startedAddresses()).toEqual(['a.png']);
  end(0, 'error');
  await Promise.all(loads);
  await module.preloadImage('a.png');
  expect(startedAddresses()).toEqual(['a.png']);
});

it('loads a list in its order, so many at a time', async () => {
  const done = module.preloadImages(['a', ' ', 'b', 'a', undefined, 'c'], { concurrency: 2 });
  expect(startedAddresses()).toEqual(['a', 'b']);
  end(1, 'load');
  await settle();
  expect(startedAddresses()).toEqual(['a', 'b', 'c']);
  end(0, 'load');
  end(2, 'load');
  await done;
});

it('loads one after another when asked for none at a time', async () => {
  void module.preloadImages(['a', 'b'], { concurrency: 0 });
  expect(startedAddresses()).toEqual(['a']);
  end(0, 'load');
  await settle();
  expect(startedAddresses()).toEqual(['a', 'b']);
});

it('has nothing to do where there are no images', async () => {
  vi.stubGlobal('Image', undefined);
  await module.preloadImages(['a', 'b']);
  expect(startedAddresses()).toEqual([]);
});
