/**
 * So long nobody can stop a hand that is on its way. Whatever has just come where something else stood takes no click
 * yet: that was meant for the other.
 */
export const REST_MS = 500;
