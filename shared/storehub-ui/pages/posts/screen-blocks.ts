import type { ScreenRecord } from '#shared/api/screens';
import type { ScreenBlockKey } from '#shared/displays/screen-choices';
import { layoutBlocks } from '#shared/storehub-ui/pages/screens/screen-looks';

type Design = Pick<ScreenRecord, 'theme' | 'layout' | 'blocks'>;

/** Whether a screen shows such things now. What was decided for it counts before its layout. */
export function screenShowsBlock({ theme, layout, blocks }: Design, block: ScreenBlockKey): boolean {
  return blocks[block]?.enabled ?? layoutBlocks(theme, layout).some(({ key }) => key === block);
}
