import { TicketButton } from '../../../core/kit/buttons/ticket-button';

/** A place on a board. The first three stand out. */
export function RankChip({ rank }: { rank: number }) {
  const isTop = rank >= 1 && rank <= 3;
  return (
    <TicketButton size="sm" variant={isTop ? 'solid' : 'outline'} active={isTop}>
      #{rank}
    </TicketButton>
  );
}
