import { createElement, type ReactElement } from 'react';
import { type LoadPart, pageInPart } from '../../core/parts/in-part';

/** A screen that is loaded when it is first visited. Whatever its component needs to be told comes last. */
export function screen<Name extends string, Props extends object = object>(
  load: LoadPart<Name, Props>,
  name: Name,
  ...[props]: object extends Props ? [props?: Props] : [props: Props]
): ReactElement {
  return createElement(pageInPart(load, name), props);
}
