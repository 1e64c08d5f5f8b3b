/**
 * React listens for each new round of an animation, which no part of the client asks for. Browsers would wake the page
 * for every round of every endless one, several frames long; without a listener they go on by themselves. So this event
 * can't be listened for. A popup window has functions of its own, so that this is called for each.
 */
export function skipAnimationRounds(target: Window): void {
  const { prototype } = (target as Window & typeof globalThis).EventTarget;
  const { addEventListener } = prototype;
  prototype.addEventListener = function (this: EventTarget, type, ...rest) {
    if (type !== 'animationiteration') addEventListener.call(this, type, ...rest);
  };
}
