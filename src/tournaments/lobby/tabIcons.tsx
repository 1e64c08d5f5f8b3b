/** A cup with handles, on a plinth. */
export function TrophyIcon() {
  // Takes its colour from the surrounding text through currentColor, and is hidden from screen
  // readers, so its tab needs a text of its own.
  return (
    <svg width="17" height="18" viewBox="0 0 18 19" fill="currentColor" aria-hidden>
      <path d="M4 0h10v2h4v2.5c0 2.6-1.8 4.6-4.3 5A5.2 5.2 0 0 1 10 12.4V15h3v4H5v-4h3v-2.6a5.2 5.2 0 0 1-3.7-2.9C1.8 9.1 0 7.1 0 4.5V2h4V0Zm0 4H2v.5c0 1.3.8 2.4 2 2.8V4Zm10 0v3.3c1.2-.4 2-1.5 2-2.8V4h-2Z" />
    </svg>
  );
}

export function PersonIcon() {
  return (
    <svg width="16" height="17" viewBox="0 0 17 18" fill="currentColor" aria-hidden>
      <circle cx="8.5" cy="4.5" r="4.5" />
      <path d="M0 18c0-4.8 3.2-7.5 8.5-7.5S17 13.2 17 18H0Z" />
    </svg>
  );
}

/** Between two branches of laurel. */
export function FlameIcon() {
  // The second branch is the first one mirrored: x becomes 33 - x, so a point at 9.5 lands on
  // 23.5. The 33 is the width of the viewBox and must change with it.
  return (
    <svg width="32" height="24" viewBox="0 0 33 25" fill="currentColor" aria-hidden>
      <path d="M16.5 3c.6 3.8 5 5.8 5 10.8a5 5 0 0 1-10 0c0-2.4 1.1-3.7 2.2-5 .3 1.2.9 2 1.7 2.3C15 8.3 15.1 5.3 16.5 3Z" />
      <Branch />
      <g transform="matrix(-1 0 0 1 33 0)">
        <Branch />
      </g>
    </svg>
  );
}

/**
 * Returns bare paths in FlameIcon's coordinates, on the left half; it has to stand inside an svg.
 */
function Branch() {
  return (
    <>
      <path d="M9.5 24C4.5 22 1.5 17.5 1.5 12c0-3 .9-5.8 2.5-8l.9.7A12.3 12.3 0 0 0 2.7 12c0 5 2.7 9 7.2 10.9L9.5 24Z" />
      <path d="M5 8.8c2-.3 3.3-1.6 3.6-3.8C6.5 5.2 5.2 6.6 5 8.8ZM4 13.5c2.1.1 3.7-.9 4.5-3-2.1-.2-3.7.9-4.5 3ZM5.2 18c2 .7 3.9.1 5.2-1.7-2-.7-3.9-.1-5.2 1.7Z" />
    </>
  );
}
