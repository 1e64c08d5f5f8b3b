/** A server's code as words: "seatUnavailable" reads "seat Unavailable". */
export function splitCamelCase(code: string): string {
  return code.replace(/([a-z])([A-Z])/g, '$1 $2');
}
