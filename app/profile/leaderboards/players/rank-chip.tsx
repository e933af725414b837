import { TicketButton } from '../../../core/kit/buttons/ticket-button';

/** The rank of a player. The first three are highlighted. */
export function RankChip({ rank }: { rank: number }) {
  const isTop = rank >= 1 && rank <= 3;
  return (
    <TicketButton size="sm" variant={isTop ? 'solid' : 'outline'} active={isTop}>
      #{rank}
    </TicketButton>
  );
}
