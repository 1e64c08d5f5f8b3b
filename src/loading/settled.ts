/** Nothing to wait for. By this mark the view library's `use` knows so at once, without a moment of a placeholder. */
export const settled: Promise<void> = Object.assign(Promise.resolve(), { status: 'fulfilled', value: undefined });
