import { createContext, type RefObject } from 'react';

/**
 * Calls `leave` as soon as nothing is lost by it, which the player may have to say first. Whoever presses "Cancel" has
 * said so: that is meant.
 */
export type AskToLeave = (leave: () => void, isMeant?: boolean) => void;

/** The form around a control, for those that close it. */
export const FormAround = createContext<{ isBusy: boolean; askToLeave: AskToLeave }>({
  isBusy: false,
  askToLeave: (leave) => leave(),
});

/** The form in a dialog, if there is one, puts in here who is asked before the dialog closes. */
export const FormWithin = createContext<RefObject<AskToLeave | null> | null>(null);
