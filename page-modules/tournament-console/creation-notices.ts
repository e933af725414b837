import type { TournamentRecord } from '#shared/api/tournaments';

const NAMES = ['fee-not-set', 'host-shop-refused'] as const;
type NoticeName = (typeof NAMES)[number];

interface Notice {
  tournamentId: string;
  text: string;
}

/** Beyond a single console: some hosts open another one for a tournament that was created. */
const notices = new Map<NoticeName, Notice>();

/** Keeps what couldn't be set when a tournament was created. It is said wherever that tournament is shown. */
export function keepNotice(name: NoticeName, notice: Notice): void {
  notices.set(name, notice);
}

/** Those that still hold: what couldn't be set then may have been set since. */
export function noticesOf({
  id,
  entryFee,
  hostShop,
}: TournamentRecord): { name: NoticeName; text: string }[] {
  const isSetNow = { 'fee-not-set': entryFee !== null, 'host-shop-refused': hostShop !== null };
  return NAMES.flatMap((name) => {
    const notice = notices.get(name);
    return notice?.tournamentId === id && !isSetNow[name] ? [{ name, text: notice.text }] : [];
  });
}
