/** What was answered to the newest requests: one that comes twice is done once, and hears the same again. */
export class AnswerLog<Answer> {
  /** The oldest first. */
  private readonly answers = new Map<string, Answer>();

  constructor(private readonly most: number = 1_000) {}

  /** `request`: its id, and whatever else makes it the same request. */
  once(request: readonly string[], answer: () => Answer): Answer {
    const key = JSON.stringify(request);
    const known = this.answers.get(key);
    if (known !== undefined) return known;
    const made = answer();
    this.answers.set(key, made);
    if (this.answers.size > this.most) this.answers.delete(this.answers.keys().next().value!);
    return made;
  }
}
