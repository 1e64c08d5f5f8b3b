/** Things that are fetched once, by their names. One that fails is forgotten, and fetched anew for the next who asks. */
export class Arrivals {
  private readonly arrivals = new Map<string, Promise<unknown>>();

  bring(name: string, fetch: () => Promise<unknown>): Promise<unknown> {
    const known = this.arrivals.get(name);
    if (known) return known;
    const arrival = fetch().catch((error: unknown) => {
      this.arrivals.delete(name);
      throw error;
    });
    this.arrivals.set(name, arrival);
    return arrival;
  }
}
