import { useVirtualizer } from '@tanstack/react-virtual';
import { useLayoutEffect, useRef, type ReactNode } from 'react';
import { classNames } from './classNames';
import styles from './VirtualList.module.css';

export interface VirtualListProps<Item> {
  label: string;
  items: readonly Item[];
  itemKey: (item: Item) => string | number;
  /** Pixels; the same for all. */
  itemHeight: number;
  gap?: number;
  renderItem: (item: Item, index: number) => ReactNode;
  /** Whoever looks at the end of the list sees what is added there. */
  followsEnd?: boolean;
  className?: string;
}

/** A scrolling list of any length that builds only what is in view. Its height comes from where it stands. */
export function VirtualList<Item>({
  label,
  items,
  itemKey,
  itemHeight,
  gap = 0,
  renderItem,
  followsEnd = false,
  className,
}: VirtualListProps<Item>) {
  const scroller = useRef<HTMLDivElement>(null);
  // oxlint-disable-next-line react/incompatible-library -- it asks a compiler to keep away that is not in use here
  const virtualizer = useVirtualizer({
    count: items.length,
    getScrollElement: () => scroller.current,
    estimateSize: () => itemHeight,
    getItemKey: (index) => itemKey(items[index]!),
    gap,
    overscan: 8,
  });
  const wasAtEnd = useRef(false);
  useLayoutEffect(() => {
    const list = scroller.current;
    if (!followsEnd || !list) return;
    if (wasAtEnd.current) list.scrollTop = list.scrollHeight;
    else wasAtEnd.current = isAtEnd(list);
  }, [followsEnd, items.length]);
  return (
    // The list scrolls by keyboard once it has the focus.
    <div
      ref={scroller}
      className={classNames(styles.scroller, className)}
      tabIndex={0}
      role="list"
      aria-label={label}
      onScroll={(event) => {
        wasAtEnd.current = isAtEnd(event.currentTarget);
      }}
    >
      <div role="presentation" className={styles.content} style={{ height: virtualizer.getTotalSize() }}>
        {virtualizer.getVirtualItems().map(({ key, index, start, size }) => (
          <div
            key={key}
            role="listitem"
            aria-setsize={items.length}
            aria-posinset={index + 1}
            className={styles.item}
            style={{ height: size, transform: `translateY(${start}px)` }}
          >
            {renderItem(items[index]!, index)}
          </div>
        ))}
      </div>
    </div>
  );
}

/** A list that is scrolled up by less still counts as being at its end. */
const END_TOLERANCE_PX = 24;

function isAtEnd({ clientHeight, scrollHeight, scrollTop }: HTMLElement): boolean {
  return scrollHeight - scrollTop - clientHeight <= END_TOLERANCE_PX;
}
