/** Joins the truthy class names into the value of a `class` attribute. */
export function classNames(...classes: (string | false | null | undefined)[]): string {
  return classes.filter(Boolean).join(' ');
}
