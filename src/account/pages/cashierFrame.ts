/** By this mark the client's own page knows that it stands in the cashier's place, and can be closed. */
export const cashierFrameMark = { 'data-page': 'cashier' };
