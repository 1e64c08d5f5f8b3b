/** What an error says, if it says anything. */
export function getErrorMessage(error: unknown, fallback: string): string {
  return (error instanceof Error && error.message.trim()) || fallback;
}
