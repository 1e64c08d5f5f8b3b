/** Switches every quick-join control off at once, on tables and in the lobby. */
export const quickJoinRecoveryFeature: { readonly ENABLED: boolean } = { ENABLED: true };
