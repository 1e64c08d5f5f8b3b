import { lazy, useState, type ComponentType } from 'react';

interface ScreenModule<Props> {
  default: ComponentType<Props>;
}

export interface LazyScreen<Props> {
  (props: Props): React.ReactNode;
  /** Fetches the screen before it is shown. */
  preload(): void;
}

/**
 * A screen in a module of its own, fetched when it is first shown. Unlike the view library's own way, a screen that
 * is there already is drawn at once, without a moment of its placeholder.
 */
export function lazyScreen<Props extends object>(load: () => Promise<ScreenModule<Props>>): LazyScreen<Props> {
  let loaded: ComponentType<Props> | null = null;
  const loadOnce = async (): Promise<ScreenModule<Props>> => {
    const module = await load();
    loaded = module.default;
    return module;
  };
  const Waiting: ComponentType<Props> = lazy(loadOnce);

  function Screen(props: Props) {
    const [Content] = useState(() => loaded ?? Waiting);
    return <Content {...props} />;
  }
  // A screen that can't be fetched now is fetched again, and says so, when it is shown.
  return Object.assign(Screen, { preload: () => void loadOnce().catch(() => {}) });
}
