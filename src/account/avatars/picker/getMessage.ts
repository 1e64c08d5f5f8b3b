/** What an error says, if it says anything. */
export function getMessage(error: unknown, fallback: string): string {
  return (error instanceof Error && error.message.trim()) || fallback;
}
