import { TicketButton } from '../../../core/kit/buttons/ticket-button';

const CHOICES = [
  { mode: 'login', label: 'Sign In' },
  { mode: 'register', label: 'Create Account' },
] as const;

type ChosenMode = (typeof CHOICES)[number]['mode'];

export type LoginMode = ChosenMode | 'forgot';

interface ModeSwitchProps {
  mode: ChosenMode;
  onChange: (mode: ChosenMode) => void;
}

export function ModeSwitch({ mode, onChange }: ModeSwitchProps) {
  return (
    <div className="qlmr-login__modes">
      {CHOICES.map((choice) => {
        const isCurrent = choice.mode === mode;
        return (
          <TicketButton
            key={choice.mode}
            size="md"
            variant={isCurrent ? 'solid' : 'outline'}
            active={isCurrent}
            // Nothing comes of choosing it again, and the form's own button has the same name.
            onClick={isCurrent ? undefined : () => onChange(choice.mode)}
          >
            {choice.label}
          </TicketButton>
        );
      })}
    </div>
  );
}
