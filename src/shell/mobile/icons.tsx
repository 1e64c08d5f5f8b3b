/** The drawings of the bottom navigation, in the colour of the text below them. */

/** Three cards fanned out, an ace in front. */
export function AofIcon() {
  // The pale side cards come first and the front card last, because later paths are painted over
  // earlier ones. `evenodd` cuts the ace's sign out of the front card, so what lies behind shows
  // through it.
  return (
    <svg width="32" height="21" viewBox="0 0 32 21" fill="currentColor" aria-hidden>
      <path
        opacity="0.45"
        d="m1.6 5.200 6.100-2.300 4.300 15-3.400 1.300a2 2 0 0 1-2.600-1.200L.4 7.800a2 2 0 0 1 1.200-2.600Z"
      />
      <path
        opacity="0.45"
        d="m30.4 5.200-6.100-2.300-4.300 15 3.400 1.300a2 2 0 0 0 2.600-1.200l5.600-10.200a2 2 0 0 0-1.200-2.600Z"
      />
      <path
        fillRule="evenodd"
        d="M11 0h10a2 2 0 0 1 2 2v17a2 2 0 0 1-2 2H11a2 2 0 0 1-2-2V2a2 2 0 0 1 2-2Zm5 4.500c-1.400 2.300-4.500 3.600-4.500 6.300a2.400 2.400 0 0 0 3.900 1.800c-.1 1.200-.6 2.200-1.400 2.900h4c-.8-.7-1.300-1.700-1.400-2.900a2.400 2.400 0 0 0 3.900-1.800c0-2.700-3.100-4-4.500-6.300Z"
      />
    </svg>
  );
}

/**
 * A single spade, drawn as one outline from the tip at the top, with the stem widening towards the
 * lower edge.
 */
export function PokerIcon() {
  // As in the other icons, the view box equals the width and height, so one unit of the path is
  // one pixel.
  return (
    <svg width="24" height="27" viewBox="0 0 24 27" fill="currentColor" aria-hidden>
      <path d="M12 0C8 6 0 9.200 0 16a6.100 6.100 0 0 0 10.300 4.500C10.100 23 9 25.400 7.200 27h9.600c-1.800-1.600-2.900-4-3.100-6.500A6.100 6.100 0 0 0 24 16C24 9.200 16 6 12 0Z" />
    </svg>
  );
}

/**
 * A house with rounded corners. The door is a notch in the outline, from 7 to 14 across and open
 * at the bottom, so it needs no fill rule.
 */
export function HomeIcon() {
  return (
    <svg width="21" height="21" viewBox="0 0 21 21" fill="currentColor" aria-hidden>
      <path d="M9.200.500a2 2 0 0 1 2.600 0l8.500 7.300c.4.400.7.900.7 1.500V19a2 2 0 0 1-2 2h-5v-6a1.500 1.500 0 0 0-1.500-1.500h-4A1.500 1.500 0 0 0 7 15v6H2a2 2 0 0 1-2-2V9.300c0-.6.3-1.100.7-1.500Z" />
    </svg>
  );
}

/**
 * A cup on its foot, with a handle on either side.
 */
export function TourneysIcon() {
  // The last two outlines lie inside the first, and `evenodd` turns them into the holes of the
  // handles.
  return (
    <svg width="24" height="21" viewBox="0 0 24 21" fill="currentColor" aria-hidden>
      <path
        fillRule="evenodd"
        d="M5 0h14v2h4a1 1 0 0 1 1 1v2c0 3-2 5.200-5.100 5.500-.9 2-2.700 3.400-4.900 3.900V17h2a2 2 0 0 1 2 2v2H6v-2a2 2 0 0 1 2-2h2v-2.600a7 7 0 0 1-4.900-3.900C2 10.200 0 8 0 5V3a1 1 0 0 1 1-1h4Zm0 4H2v1c0 1.700.9 2.900 2.600 3.300C4.800 7 5 5.700 5 4.500Zm14 0v.500c0 1.200.2 2.500.4 3.800C21.100 7.900 22 6.700 22 5V4Z"
      />
    </svg>
  );
}
