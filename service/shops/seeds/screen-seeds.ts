import type { ScheduleSlot } from '#shared/displays/schedule-slot';
import { EVERY_DAY } from '#shared/displays/weekday-mask';
import type { Cast } from '../../players/players';
import type { Screen } from '../shop';

type Given = Pick<
  Screen,
  'theme' | 'layout' | 'orientation' | 'textSize' | 'blocks' | 'takeoverAllowed' | 'takeover'
>;

export interface ScreenSeed extends Partial<Given> {
  id: string;
  shop: string;
  name: string;
  /**
   * A number simulates a TV that was last seen so long ago, null one that was never on. Without it the TV counts as
   * always on.
   */
  seenMinutesAgo?: number | null;
  isRevoked?: boolean;
  message?: string;
  /** True if the message was written with a pass. */
  isViaPass?: boolean;
  /** A pass for this screen, accepted or only offered. */
  pass?: { holder: keyof Cast; isAccepted: boolean; hours: number };
  slot?: ScheduleSlot & Pick<Screen, 'theme' | 'layout'>;
}

/** Sample screens, one for each state of a TV. */
export const SCREEN_SEEDS: readonly ScreenSeed[] = [
  { id: 'front-window', shop: 'crooked-lantern', name: 'Front window', theme: 'tavern', layout: 'A' },
  {
    id: 'counter',
    shop: 'crooked-lantern',
    name: 'Counter',
    theme: 'marquee',
    layout: 'E',
    message: 'Soup is ready. Bowls are by the dice.',
  },
  {
    id: 'stairs',
    shop: 'crooked-lantern',
    name: 'By the stairs',
    theme: 'cork',
    layout: 'B',
    orientation: 'portrait',
    textSize: 'l',
    takeoverAllowed: false,
  },
  {
    id: 'back-room',
    shop: 'crooked-lantern',
    name: 'Back room',
    theme: 'light',
    layout: 'D',
    slot: { days: EVERY_DAY, startMin: 17 * 60, endMin: 60, theme: 'neon', layout: 'C' },
  },
  { id: 'cellar', shop: 'crooked-lantern', name: 'Cellar', theme: 'gallery', seenMinutesAgo: 90 },
  { id: 'attic', shop: 'crooked-lantern', name: 'Attic', seenMinutesAgo: null },
  { id: 'old-tv', shop: 'crooked-lantern', name: 'The old one', isRevoked: true, seenMinutesAgo: 9000 },
  {
    id: 'main-hall',
    shop: 'ninth-pip',
    name: 'Main hall',
    layout: 'B',
    takeover: { tournamentId: 'paper-crown-open', mode: 'auto' },
  },
  { id: 'pip-window', shop: 'ninth-pip', name: 'Window', theme: 'light', layout: 'F' },
  {
    id: 'auction-wall',
    shop: 'late-bid',
    name: 'Auction wall',
    theme: 'marquee',
    message: 'Table 4 is looking for a fifth!',
    isViaPass: true,
    pass: { holder: 'juniper', isAccepted: true, hours: 6 },
  },
  {
    id: 'moon-side',
    shop: 'paper-moon',
    name: 'Far side',
    theme: 'neon',
    layout: 'G',
    pass: { holder: 'juniper', isAccepted: false, hours: 48 },
  },
];
