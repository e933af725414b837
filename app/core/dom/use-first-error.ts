import { type RefObject, useEffect, useRef } from 'react';

/**
 * The `ref` of a form that may be longer than the window: when `errors` change, it scrolls to the first invalid field.
 */
export function useFirstError(errors: object): RefObject<HTMLFormElement | null> {
  const form = useRef<HTMLFormElement>(null);
  useEffect(() => {
    if (Object.keys(errors).length === 0) return;
    const first = form.current?.querySelector<HTMLElement>('[aria-invalid="true"], .qlmr-field__error');
    first?.scrollIntoView({ block: 'center' });
    first?.focus({ preventScroll: true });
  }, [errors]);
  return form;
}
