/** What a page can ask of the server, in the name of its visitor. */
export type PageActions = Readonly<Record<string, (userId: string, wish: unknown, serverAddress: string) => unknown>>;

/** Says to the visitor why nothing came of a wish. */
export class PageRefusal extends Error {}
