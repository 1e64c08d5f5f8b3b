const MARK = /(<b>.*?<\/b>|<br>)/;

/**
 * A text in which translators mark what stands out, as <b>…</b>, and where a line ends, as <br>. All else is shown as
 * it is written: no text becomes part of the page's own markup.
 */
export function MarkedText({ text, className }: { text: string; className?: string }) {
  return (
    <span className={className}>
      {text.split(MARK).map((part, index) => {
        if (part === '<br>') return <br key={index} />;
        // Each second part is a mark.
        return index % 2 ? <b key={index}>{part.slice(3, -4)}</b> : part;
      })}
    </span>
  );
}
