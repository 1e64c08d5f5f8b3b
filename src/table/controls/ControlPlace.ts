import { REST_MS } from '../../ui/restMs';
import type { FormerButton } from './formerButtons';

/** Where one set of controls follows another. */
export class ControlPlace {
  /** Those that stood here last. */
  preActions: readonly FormerButton[] = [];
  private standing = 0;
  private leftAt = -Infinity;

  /** For controls that come unasked, over whatever the player is doing. */
  static leftJustNow(): ControlPlace {
    const place = new ControlPlace();
    place.leftAt = performance.now();
    return place;
  }

  /** For how long controls have to rest that come now. */
  getRestMs(): number {
    return this.standing > 0 ? REST_MS : Math.max(0, this.leftAt + REST_MS - performance.now());
  }

  take(): void {
    this.standing += 1;
  }

  leave(): void {
    this.standing -= 1;
    this.leftAt = performance.now();
  }
}
