const PageResizeObserver = window.ResizeObserver;

/** An observer is told nothing of elements in other windows, so there is one for each window. */
export class OwnWindowResizeObserver implements ResizeObserver {
  private readonly observers = new Map<Window, ResizeObserver>();

  constructor(private readonly callback: ResizeObserverCallback) {}

  observe(target: Element, options?: ResizeObserverOptions): void {
    this.getObserver(target)?.observe(target, options);
  }

  unobserve(target: Element): void {
    this.getObserver(target)?.unobserve(target);
  }

  disconnect(): void {
    for (const observer of this.observers.values()) observer.disconnect();
    this.observers.clear();
  }

  private getObserver({ ownerDocument }: Element): ResizeObserver | undefined {
    const view = ownerDocument.defaultView;
    // The window is gone, and its elements change no more.
    if (!view) return undefined;
    const Observer = view === window ? PageResizeObserver : view.ResizeObserver;
    const observer = this.observers.get(view) ?? new Observer(this.callback);
    this.observers.set(view, observer);
    return observer;
  }
}
