let goThere: (() => void) | null = null;

/** The server has another build. What this one lacks by now can only be had from there. */
export function offerNewBuild(go: () => void): void {
  goThere = go;
}

/** False as long as this build is the server's own. */
export function goToNewBuild(): boolean {
  goThere?.();
  return goThere !== null;
}
