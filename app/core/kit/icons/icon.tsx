import type { SVGProps } from 'react';
import { ownValue } from '#shared/lib/records';
import { APP_ICONS } from './app-icons';
import { LineIcon } from './line-icon';

/** The name may come from the service. Nothing is rendered for unknown names. */
export function Icon({ name, ...rest }: { name: string } & SVGProps<SVGSVGElement>) {
  const drawing = ownValue(APP_ICONS, name);
  return drawing ? <LineIcon {...rest}>{drawing}</LineIcon> : null;
}
