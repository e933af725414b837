import {
  type ComponentProps,
  type FormEvent,
  type MouseEvent,
  useContext,
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { announce, listenToPage } from '#modules/kit/dom/announce';
import { refuseUnread } from '#modules/kit/dom/refuse-unread';
import { placeKeeper } from '#modules/kit/frame/regain-focus';
import { useBack, useLinks } from '../../dom/use-back';
import { useFirstError } from '../../dom/use-first-error';
import { ConfirmDialog } from '../overlays/confirm-dialog';
import { type AskToLeave, FormAround, FormWithin } from '../overlays/form-within';

interface FormProps extends Omit<ComponentProps<'form'>, 'ref' | 'onSubmit' | 'onChange' | 'onClick'> {
  /** The request is running. Until it has finished, the form can't be changed or left. */
  isBusy: boolean;
  /** The errors of the last attempt to send the form. The first invalid field is scrolled into view. */
  errors?: object;
  /** Never ask about unsaved input, and allow the form to be closed while it is being sent. */
  closesFreely?: boolean;
  onSubmit: () => void;
  /**
   * Closes a form that was opened within a screen; Back calls it, too. Forms in a dialog don't need it: the dialog has
   * its own `onClose`.
   */
  onClose?: () => void;
}

const NO_ERRORS = {};

/**
 * Use this for every form that saves something. It asks before unsaved input is lost, and can't be changed or left
 * while it is being sent.
 */
export function Form({
  isBusy,
  errors = NO_ERRORS,
  closesFreely = false,
  onSubmit,
  onClose,
  children,
  ...form
}: FormProps) {
  const isHeld = isBusy && !closesFreely;
  const element = useFirstError(errors);
  const dialog = useContext(FormWithin);
  const isTouched = useRef(false);
  const [leaving, setLeaving] = useState<{ leave: () => void } | null>(null);

  const askToLeave: AskToLeave = (leave, isMeant = false) => {
    if (isHeld) return;
    if (isMeant || closesFreely || !isTouched.current) leave();
    else setLeaving(leaving ? null : { leave });
  };
  useImperativeHandle(dialog, () => askToLeave);
  useBack(dialog === null, (goOn) => {
    if (!onClose && !isBusy && !isTouched.current) return false;
    askToLeave(onClose ?? goOn);
    return true;
  });
  useLinks((goOn) => {
    const holdsSomething = isBusy || isTouched.current;
    if (holdsSomething) askToLeave(goOn);
    return holdsSomething;
  });
  const keepFocus = useFocusKept(isBusy);
  useSaidWhenTaken(isBusy);

  const submit = (event: FormEvent<HTMLFormElement>) => {
    event.preventDefault();
    if (isBusy || refuseUnread(event.currentTarget)) return;
    keepFocus();
    onSubmit();
  };
  const touch = () => {
    isTouched.current = true;
  };
  const touchByChoice = ({ target }: MouseEvent) => {
    if (target instanceof Element && target.closest('[aria-pressed], [role="radio"]')) touch();
  };

  return (
    <>
      {/* biome-ignore lint/a11y/useKeyWithClickEvents: the buttons in the form work by keyboard. */}
      <form
        {...form}
        ref={element}
        noValidate
        inert={isHeld}
        onSubmit={submit}
        onChange={touch}
        onClick={touchByChoice}
      >
        <FormAround value={{ isBusy: isHeld, askToLeave }}>{children}</FormAround>
      </form>
      {leaving && (
        <ConfirmDialog
          title="Discard what you entered?"
          confirmLabel="Discard"
          cancelLabel="Keep editing"
          onConfirm={() => {
            setLeaving(null);
            leaving.leave();
          }}
          onCancel={() => setLeaving(null)}
        />
      )}
    </>
  );
}

/**
 * A form that is removed while it is busy was sent successfully. Screen readers announce that, unless the page has
 * announced something else.
 */
function useSaidWhenTaken(isBusy: boolean): void {
  const hasTold = useRef<(() => boolean) | null>(null);
  useLayoutEffect(() => {
    hasTold.current = isBusy ? listenToPage() : null;
  }, [isBusy]);
  useEffect(
    () => () => {
      if (hasTold.current && !hasTold.current()) announce('Done.');
    },
    [],
  );
}

/**
 * A busy form is inert and loses the focus. Afterwards the focus returns to the same control, or to an element nearby
 * if the form was closed, unless the user has moved it meanwhile. Call the returned function before the form is sent.
 */
function useFocusKept(isBusy: boolean): () => void {
  const focused = useRef<Element | null>(null);
  const stayNear = useRef(() => {});
  useEffect(() => () => stayNear.current(), []);
  useLayoutEffect(() => {
    const control = focused.current;
    if (isBusy || !(control instanceof HTMLElement)) return;
    focused.current = null;
    // A `FormMessage` takes the focus if nothing else has it, so it may be taken back from there.
    if (document.activeElement?.matches('body, .qlmr-form-message')) control.focus({ preventScroll: true });
  }, [isBusy]);
  return () => {
    focused.current = document.activeElement;
    stayNear.current = placeKeeper(document.body);
  };
}
