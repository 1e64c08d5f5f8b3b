import { QueryClient } from '@tanstack/react-query';

/** What the page has loaded over GraphQL, for all its screens and windows. */
export const queryClient = new QueryClient();
