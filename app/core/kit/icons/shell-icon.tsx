import { ownValue } from '#shared/lib/records';
import { LineIcon } from './line-icon';
import { SHELL_ICONS } from './shell-icons';

/** An icon of the navigation. Nothing is rendered for unknown names. */
export function ShellIcon({ name, size = 18 }: { name: string; size?: number }) {
  const drawing = ownValue(SHELL_ICONS, name);
  return drawing ? (
    <LineIcon width={size} height={size}>
      {drawing}
    </LineIcon>
  ) : null;
}
