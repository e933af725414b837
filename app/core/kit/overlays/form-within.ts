import { createContext, type RefObject } from 'react';

/**
 * Calls `leave`, after the user has confirmed if there is unsaved input. `isMeant` skips the question, e.g. for the
 * button "Cancel".
 */
export type AskToLeave = (leave: () => void, isMeant?: boolean) => void;

/** The surrounding form, for controls that close it. */
export const FormAround = createContext<{ isBusy: boolean; askToLeave: AskToLeave }>({
  isBusy: false,
  askToLeave: (leave) => leave(),
});

/** A ref of the surrounding dialog. The form in the dialog sets it, and the dialog calls it before it closes. */
export const FormWithin = createContext<RefObject<AskToLeave | null> | null>(null);
