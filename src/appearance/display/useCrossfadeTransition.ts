import { useEffectEvent, useLayoutEffect, useState } from 'react';
import { useStore } from '../../ui/useStore';
import { Crossfade, type CrossfadeOptions, type CrossfadeState } from './Crossfade';

/** The value to draw, and the one that is fading out under it. Follows `value` as soon as that is prepared. */
export function useCrossfadeTransition<Value>(value: Value, options: CrossfadeOptions<Value>): CrossfadeState<Value> {
  const [crossfade] = useState(() => new Crossfade(value));
  const show = useEffectEvent(() => crossfade.show(value, options));
  // Before the browser paints: what needs no preparation is there in the same picture as the rest of the change.
  useLayoutEffect(() => show(), [value, options.durationMs, options.enabled]);
  useLayoutEffect(() => () => crossfade.stop(), [crossfade]);
  return useStore(crossfade);
}
