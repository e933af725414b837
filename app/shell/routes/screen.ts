import { createElement, type ReactElement } from 'react';
import { type LoadPart, pageInPart } from '../../core/parts/in-part';

/** A screen that is loaded when it is first opened. If its component has required props, pass them last. */
export function screen<Name extends string, Props extends object = object>(
  load: LoadPart<Name, Props>,
  name: Name,
  ...[props]: object extends Props ? [props?: Props] : [props: Props]
): ReactElement {
  return createElement(pageInPart(load, name), props);
}
