/** The layout that a look is drawn for. */
export type AppearanceViewport = 'desktop' | 'mobile';

export type ForEachViewport<Value> = Readonly<Record<AppearanceViewport, Value>>;
