export interface PresenceSlot<T> {
  key: string;
  value: T;
  /** On its way out: to be faded. */
  isExiting: boolean;
  /** Stays the same while the item stays. */
  slotIndex: number;
}

/** Remembers which item stands where, so that one can fade out in its place. */
export class KeyedPresence<T> {
  private slots: PresenceSlot<T>[] = [];
  private resetKey: string | null = null;
  private readonly exitTimers = new Map<string, ReturnType<typeof setTimeout>>();

  /** Items keep their slots, new ones come behind all others, and those that are gone are marked. */
  resolve(items: readonly T[], getKey: (item: T) => string, resetKey: string): PresenceSlot<T>[] {
    const newItems = new Map(items.map((item) => [getKey(item), item]));
    const held = this.resetKey === resetKey ? this.slots : [];
    const slots = held.map((slot) => {
      const isExiting = !newItems.has(slot.key);
      const value = isExiting ? slot.value : newItems.get(slot.key)!;
      newItems.delete(slot.key);
      return { ...slot, value, isExiting };
    });
    let slotIndex = Math.max(-1, ...slots.map((slot) => slot.slotIndex));
    for (const [key, value] of newItems) {
      slotIndex += 1;
      slots.push({ key, value, isExiting: false, slotIndex });
    }
    return slots.sort((slot, other) => slot.slotIndex - other.slotIndex);
  }

  /** Takes over what has been drawn, and lets go of each item when it has faded out. */
  hold(slots: PresenceSlot<T>[], resetKey: string, exitDelayMs: number, onGone: () => void): void {
    if (resetKey !== this.resetKey) this.dispose();
    this.slots = slots;
    this.resetKey = resetKey;
    for (const { key, isExiting } of slots) {
      if (!isExiting) this.cancelExit(key);
      if (!isExiting || this.exitTimers.has(key)) continue;
      const leave = (): void => {
        this.exitTimers.delete(key);
        this.closeUp(key);
        onGone();
      };
      this.exitTimers.set(key, setTimeout(leave, exitDelayMs));
    }
  }

  dispose(): void {
    for (const key of this.exitTimers.keys()) this.cancelExit(key);
  }

  private cancelExit(key: string): void {
    clearTimeout(this.exitTimers.get(key));
    this.exitTimers.delete(key);
  }

  /** One item has gone: the others move up, around those that are still fading. */
  private closeUp(goneKey: string): void {
    const staying = this.slots.filter((slot) => slot.key !== goneKey);
    const exiting = staying.filter((slot) => slot.isExiting);
    const taken = new Set(exiting.map((slot) => slot.slotIndex));
    let slotIndex = -1;
    const present = staying
      .filter((slot) => !slot.isExiting)
      .map((slot) => {
        do slotIndex += 1;
        while (taken.has(slotIndex));
        return { ...slot, slotIndex };
      });
    this.slots = [...exiting, ...present];
  }
}
