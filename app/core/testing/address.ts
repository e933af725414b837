import { act } from 'react';
import { type NavigateFunction, useLocation, useNavigate } from 'react-router';

let at = '';
let navigate: NavigateFunction = () => {};

/** Render this beside a screen in the router. Then `address` and `goTo` work. */
export function Address(): null {
  const { pathname, search } = useLocation();
  at = pathname + search;
  navigate = useNavigate();
  return null;
}

/** The current address, e.g. "/social?tab=lfg". */
export const address = () => at;

/** Navigates to an address, or by a number of steps in the history. */
export async function goTo(to: string | number): Promise<void> {
  await act(async () => (typeof to === 'number' ? navigate(to) : navigate(to)));
}
