/** What one says, and what is shown with it. */
export interface Remark {
  /**
   * Names no speaker, because that follows from the place in the conversation: the first and third
   * remarks belong to one voice, the second to the other. Putting a remark in between therefore
   * swaps the voices of those after it.
   */
  readonly text: string;
  /**
   * Left out for plain talk. Remarks such as “Still room in here.” or “Who’s in for this one?”
   * point at something and make no sense without it, so they name the kind to show. In the
   * conversations below it is the opening remark that does so.
   */
  readonly shows?: 'table' | 'tournament';
}

/** Two take turns in each. */
export const conversations: readonly (readonly Remark[])[] = [
  [{ text: 'Hi everybody!' }, { text: 'Hey, good to see you!' }],
  [{ text: 'There’s a seat free here, and it’s a friendly table.', shows: 'table' }, { text: 'On my way.' }],
  [{ text: 'Pocket aces, and everybody folds. Every time.' }, { text: 'They know you too well.' }],
  [{ text: 'Who’s in for this one?', shows: 'tournament' }, { text: 'Just registered.' }, { text: 'See you there!' }],
  [{ text: 'Is all-in or fold worth a try?' }, { text: 'A hand takes half a minute. Perfect with a coffee.' }],
  [
    { text: 'Who called my bluff with third pair?' },
    { text: 'That would be me. Sorry!' },
    { text: 'Good call, though.' },
  ],
  [{ text: 'This one’s getting lively.', shows: 'table' }],
  [{ text: 'Has anybody tried the new table themes?' }, { text: 'All of them. I always end up underwater.' }],
  [
    { text: 'Flopped a set, rivered the full house. I love this game.' },
    { text: 'I had the flush. I love it a little less.' },
  ],
  [{ text: 'Still room in here.', shows: 'tournament' }, { text: 'Thanks, I’m in.' }],
  [
    { text: 'Can I look at a hand again that I’ve played?' },
    { text: 'Under My Account: “Watch my hands again”.' },
    { text: 'Found it, thanks!' },
  ],
  [{ text: 'Ace-queen in first position: raise or fold?' }, { text: 'Anything but a call.' }],
  [{ text: 'Third place! My best one yet.' }, { text: 'Well played!' }],
  [{ text: 'That’s it for me today. Good luck, all!' }, { text: 'See you tomorrow!' }],
];
