/**
 * What all of these do, in one record. A class hands over its bound functions (`readonly name = () => …`): what else it
 * has, and its methods, are its own. A record was made to be handed over, and gives everything.
 */
export function gatherOperations<const Classes extends readonly object[], const Records extends readonly object[]>(
  concerns: Classes,
  ...records: Records
): Joined<[...HandedOver<Classes>, ...Records]> {
  const bound = concerns
    .flatMap((concern) => Object.entries(concern))
    .filter(([, value]) => typeof value === 'function');
  const gathered = new Map<string, unknown>();
  for (const [name, value] of [...bound, ...records.flatMap((record) => Object.entries(record))]) {
    if (gathered.has(name)) throw new Error(`Two concerns answer to "${name}".`);
    gathered.set(name, value);
  }
  return Object.fromEntries(gathered) as never;
}

type Joined<Records extends readonly unknown[], Before = unknown> = Records extends readonly [
  infer First,
  ...infer Rest,
]
  ? keyof Before & keyof First extends never
    ? Joined<Rest, Before & First>
    : TwoAnswerTo<keyof Before & keyof First>
  : Before;

/** Takes the record's place, and so turns up in the compiler's complaint. */
interface TwoAnswerTo<Name> {
  name: Name;
}

type HandedOver<Classes extends readonly object[]> = {
  [Index in keyof Classes]: Pick<Classes[Index], BoundName<Classes[Index]>>;
};

/** A bound function is `readonly`, which a method can't be: only by that the compiler tells them apart. */
type BoundName<Concern> = {
  [Name in keyof Concern]: Concern[Name] extends (...details: never) => unknown
    ? IfSame<Pick<Concern, Name>, Readonly<Pick<Concern, Name>>, Name>
    : never;
}[keyof Concern];

/** `Result` where the two are the same also in what is `readonly`. Any shorter comparison overlooks that. */
type IfSame<One, Other, Result> =
  (<Any>() => Any extends One ? 1 : 2) extends <Any>() => Any extends Other ? 1 : 2 ? Result : never;
