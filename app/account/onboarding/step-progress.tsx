/*
 * Shows one numbered badge per step, solid up to the current one and outlined after it; current
 * starts at 0 but the labels at 1, so current 2 highlights badge 3.
 */
import { TicketButton } from '../../core/kit/buttons/ticket-button';

export function StepProgress({ count, current }: { count: number; current: number }) {
  return (
    <ol className="qlmr-onboarding__progress" aria-label="Progress">
      {Array.from({ length: count }, (_, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a badge depends on its index only.
        <li key={index} aria-current={index === current ? 'step' : undefined}>
          <TicketButton size="md" variant={index <= current ? 'solid' : 'outline'} active={index === current}>
            {index + 1}
          </TicketButton>
        </li>
      ))}
    </ol>
  );
}
