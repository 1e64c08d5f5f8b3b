/** The drawings of the telephone's home. Shortcuts take their colour from the button in which they stand. */

/** Two cards and all the chips. */
export function AofShortcutIcon() {
  // The even-odd rule makes the second outline in the path a hole in the front card, so the
  // background and the paler card behind show through. Without it the sign could be filled in and
  // vanish.
  return (
    <svg width="42" height="42" viewBox="0 0 42 42" fill="currentColor" aria-hidden>
      <rect x="7" y="5.500" width="16" height="22" rx="3" opacity="0.42" transform="rotate(-10 15 16.500)" />
      <path
        fillRule="evenodd"
        d="M18.500 4.500h12a3 3 0 0 1 3 3v16a3 3 0 0 1-3 3h-12a3 3 0 0 1-3-3v-16a3 3 0 0 1 3-3Zm6.600 4.200-5 7.600h3.700l-1.200 6.200 5.700-8.300h-3.900Z"
      />
      <rect x="6" y="29.500" width="30" height="3.500" rx="1.750" />
      <rect x="6" y="35" width="30" height="3.500" rx="1.750" opacity="0.62" />
    </svg>
  );
}

/** A player's two cards. */
export function HoldemShortcutIcon() {
  // The front card's slant is part of its coordinates, while the one behind is turned by a
  // transform. The sign on the front card is a hole, again by the even-odd rule.
  return (
    <svg width="42" height="42" viewBox="0 0 42 42" fill="currentColor" aria-hidden>
      <rect x="6.500" y="8" width="19" height="27" rx="3.500" opacity="0.42" transform="rotate(-11 16 21.500)" />
      <path
        fillRule="evenodd"
        d="M19.400 6.600 33.800 9.100a3.500 3.500 0 0 1 2.800 4.100l-3.700 20.700a3.500 3.500 0 0 1-4.100 2.800L14.400 34.200a3.500 3.500 0 0 1-2.800-4.100l3.700-20.700a3.500 3.500 0 0 1 4.100-2.800Zm5.900 7.700c-2.600 2.700-6.400 4-6.900 7.100a3.400 3.400 0 0 0 5.200 3.400c-.4 1.500-1.200 2.700-2.300 3.500l4.800.8c-.7-1.200-1.100-2.600-.9-4.100a3.400 3.400 0 0 0 6-1.500c.6-3.100-2.600-5.600-4.100-9-.5-.9-1.200-.9-1.800-.2Z"
      />
    </svg>
  );
}

/**
 * A cup in two layers: the paler shape with the handles lies beneath, and the solid cup with its
 * foot is drawn over it.
 */
export function TourneysShortcutIcon() {
  return (
    <svg width="42" height="42" viewBox="0 0 42 42" fill="currentColor" aria-hidden>
      <path
        opacity="0.42"
        d="M4.500 9.500A2 2 0 0 1 6.500 7.500H35.500a2 2 0 0 1 2 2v2.700c0 5-3.600 8.600-8.700 9.100l-.6-3.400c3.500-.5 5.800-2.600 5.800-5.700V11H8v1.200c0 3.100 2.300 5.200 5.800 5.700l-.6 3.400c-5.100-.5-8.700-4.100-8.700-9.100Z"
      />
      <path d="M11 5.500a1.500 1.500 0 0 1 1.500-1.500h17a1.500 1.500 0 0 1 1.500 1.500v10.700c0 5.300-3.400 9.500-7.800 10.400v4.200h2.600a3.200 3.200 0 0 1 3.200 3.200v2.500a1.500 1.500 0 0 1-1.500 1.500h-13a1.500 1.500 0 0 1-1.500-1.500V34a3.200 3.200 0 0 1 3.200-3.200h2.600v-4.200c-4.400-.9-7.800-5.100-7.800-10.400Z" />
    </svg>
  );
}

/** Two dice: a five behind, a four in front. */
export function CasinoShortcutIcon() {
  // The four spots of the front die are circles of radius 2.2 cut out of it, each made of two half
  // arcs. The turn applies to the whole path, so the spots stay in place on the die.
  return (
    <svg width="42" height="42" viewBox="0 0 42 42" fill="currentColor" aria-hidden>
      <rect x="19" y="5" width="18" height="18" rx="4.500" opacity="0.42" transform="rotate(14 28 14)" />
      <path
        fillRule="evenodd"
        transform="rotate(-9 17 25)"
        d="M11 14.500h12a5.500 5.500 0 0 1 5.500 5.500v12a5.500 5.500 0 0 1-5.500 5.500H11A5.500 5.500 0 0 1 5.500 32V20a5.500 5.500 0 0 1 5.500-5.500Zm1.500 4.500a2.200 2.200 0 1 0 0 4.400 2.200 2.200 0 0 0 0-4.400Zm9 0a2.200 2.200 0 1 0 0 4.400 2.200 2.200 0 0 0 0-4.400Zm-9 9.500a2.200 2.200 0 1 0 0 4.400 2.200 2.200 0 0 0 0-4.400Zm9 0a2.200 2.200 0 1 0 0 4.400 2.200 2.200 0 0 0 0-4.400Z"
      />
    </svg>
  );
}

/**
 * Keep this even. The colours alternate by index, and the last segment touches the first: with 7,
 * segments 6 and 0 would lie side by side in the same colour.
 */
const SEGMENTS = 8;
/**
 * In units of the 43 by 43 view box. The pointer's tip lies at the same height, 21.5, so moving
 * the hub up or down means moving the pointer too.
 */
const HUB = { x: 20.3, y: 21.5 };
/**
 * The rim reaches from 1.3 to 39.3 across, and the pointer's tip at 32.5 thus lies over the wheel.
 */
const RADIUS = 19;

/** The wheel and its pointer are drawn apart: only the wheel turns. */
export function PrizeWheelIcon({ className, wheelClassName }: { className?: string; wheelClassName?: string }) {
  // Both drawings have the same size and view box, so they fit together when the style sheet lays
  // one over the other.
  return (
    <span className={className} aria-hidden>
      <svg className={wheelClassName} width="36" height="36" viewBox="0 0 43 43">
        {Array.from({ length: SEGMENTS }, (_, index) => (
          <path key={index} d={drawSegment(index)} fill={index % 2 === 0 ? '#882335' : '#F52740'} />
        ))}
        <circle cx={HUB.x} cy={HUB.y} r={RADIUS} fill="none" stroke="#FECA9A" strokeWidth="1.2" />
        <circle cx={HUB.x} cy={HUB.y} r="5" fill="#FECA9A" />
      </svg>
      <svg width="36" height="36" viewBox="0 0 43 43">
        <path d="M32.500 21.500 42.500 16.500v10Z" fill="#FECA9A" />
      </svg>
    </span>
  );
}

/**
 * Gives the path of one slice: from the hub to the rim, along the rim and back. Index 0 begins at
 * the right, at three o'clock, and the others follow clockwise because y grows downwards in SVG.
 */
function drawSegment(index: number): string {
  // A slice ends at the edge where the next one begins. Both work out that edge from the same
  // number, so no gap opens between them.
  const [from, to] = [index, index + 1].map((edge) => {
    const angle = (edge / SEGMENTS) * 2 * Math.PI;
    // For index 0 the edges are at 0 and 45 degrees, which gives "39.30 21.50" and "33.74 34.94".
    // Rounding also hides the tiny error of the sine at a full turn, so the last slice meets the
    // first exactly.
    return `${(HUB.x + RADIUS * Math.cos(angle)).toFixed(2)} ${(HUB.y + RADIUS * Math.sin(angle)).toFixed(2)}`;
  });
  // The flags 0 0 1 mean no rotation, the shorter arc and the clockwise direction. The shorter arc
  // is right as long as a slice covers less than half the wheel, so there must be at least three.
  return `M${HUB.x} ${HUB.y}L${from}A${RADIUS} ${RADIUS} 0 0 1 ${to}Z`;
}
