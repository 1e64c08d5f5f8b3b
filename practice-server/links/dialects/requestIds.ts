import { sayEach } from './Dialect';

/** Answers name the request, too. */
export const requestIds = sayEach(({ answers, data }) => (answers ? { ...data, requestId: answers } : data));
