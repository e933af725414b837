import type { SVGProps } from 'react';
import { ownValue } from '#shared/lib/records';
import { APP_ICONS } from './app-icons';
import { LineIcon } from './line-icon';

/** The name may come from the service's data, so one that is unknown draws nothing. */
export function Icon({ name, ...rest }: { name: string } & SVGProps<SVGSVGElement>) {
  const drawing = ownValue(APP_ICONS, name);
  return drawing ? <LineIcon {...rest}>{drawing}</LineIcon> : null;
}
