import { act } from 'react';
import { type NavigateFunction, useLocation, useNavigate } from 'react-router';

let at = '';
let navigate: NavigateFunction = () => {};

/** Stands within the router beside the screen of a test, which then has `address` and `goTo`. */
export function Address(): null {
  const { pathname, search } = useLocation();
  at = pathname + search;
  navigate = useNavigate();
  return null;
}

/** Where the player is by now: "/social?tab=lfg". */
export const address = () => at;

/** Leads to another address, or as many steps through the history. */
export async function goTo(to: string | number): Promise<void> {
  await act(async () => (typeof to === 'number' ? navigate(to) : navigate(to)));
}
