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
  /** Whether an answer is awaited. Until then nothing can be changed, nor the form be left by mistake. */
  isBusy: boolean;
  /** What was wrong when it was last to be sent: the first of it comes into view. */
  errors?: object;
  /** Leaves at once whenever the player wants to, also while it is sent: nothing in it is worth a question. */
  closesFreely?: boolean;
  onSubmit: () => void;
  /** Closes a form that has opened within a screen: Back does so, too. In a dialog, the dialog knows. */
  onClose?: () => void;
}

const NO_ERRORS = {};

/** Every form that saves something. It asks before what was typed is lost, and stays until what was sent is answered. */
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
      {/* biome-ignore lint/a11y/useKeyWithClickEvents: it only watches the buttons within, which keys press as well. */}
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

/** A form that closes while it is sent has been taken, which is said to those who can't see it go. */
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
 * A busy form loses the focus. It comes back to where it was, or stays near when the form closes, unless the player has
 * gone elsewhere meanwhile.
 */
function useFocusKept(isBusy: boolean): () => void {
  const focused = useRef<Element | null>(null);
  const stayNear = useRef(() => {});
  useEffect(() => () => stayNear.current(), []);
  useLayoutEffect(() => {
    const control = focused.current;
    if (isBusy || !(control instanceof HTMLElement)) return;
    focused.current = null;
    // Messages take the focus only when nothing has it.
    if (document.activeElement?.matches('body, .qlmr-form-message')) control.focus({ preventScroll: true });
  }, [isBusy]);
  return () => {
    focused.current = document.activeElement;
    stayNear.current = placeKeeper(document.body);
  };
}
