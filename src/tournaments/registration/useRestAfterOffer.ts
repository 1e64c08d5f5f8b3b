import type { RefObject } from 'react';
import { useRestAfterChange } from '../../ui/useRestAfterChange';
import type { RegistrationOffer } from './registrationOffer';

/** The ways in and out take each other's places: a click that was meant for "Register" must not find "Unregister". */
export function useRestAfterOffer(ways: RefObject<HTMLElement | null>, offer: RegistrationOffer): void {
  const { state, takesMoney, ticket } = offer;
  useRestAfterChange(ways, [state, takesMoney, ticket?._id].join(' '));
}
