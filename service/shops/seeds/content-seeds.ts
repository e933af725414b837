/** Sample announcements and releases. */
interface AnnouncementSeed {
  /**
   * A plain string, so the compiler does not notice an id that belongs to no shop.
   */
  shop: string;
  title: string;
  body?: string;
  isPinned?: boolean;
  startsInDays?: number;
  /**
   * Counts backwards, unlike `startsInDays`: 3 means that it ended three days ago.
   */
  endedDaysAgo?: number;
}

/**
 * Between them the entries cover a pinned announcement, one without a body, one still to come and
 * one that has ended.
 */
export const ANNOUNCEMENT_SEEDS: readonly AnnouncementSeed[] = [
  {
    shop: 'crooked-lantern',
    title: 'Lost: one red die',
    body: 'Answers to “seven”. Last seen rolling under table 12.',
    isPinned: true,
  },
  { shop: 'crooked-lantern', title: 'New chairs', body: 'They no longer squeak. We miss it a little.' },
  { shop: 'crooked-lantern', title: 'Inventory day', body: 'We open at six.', startsInDays: 6 },
  { shop: 'crooked-lantern', title: 'Puzzle swap', body: 'Bring one, take one.', endedDaysAgo: 3 },
  { shop: 'ninth-pip', title: 'Store credit counts double on the 9th' },
];

interface ReleaseSeed {
  shop: string;
  name: string;
  /**
   * Relative, so that the samples hold no fixed date.
   */
  inDays: number;
}

export const RELEASE_SEEDS: readonly ReleaseSeed[] = [
  { shop: 'crooked-lantern', name: 'Lanterns of the Low Road', inDays: 9 },
  { shop: 'crooked-lantern', name: 'Tiny Kettles: Second Boil', inDays: 23 },
  { shop: 'ninth-pip', name: 'Domino Dynasty', inDays: 5 },
];
