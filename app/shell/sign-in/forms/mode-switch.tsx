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
            // The current mode isn't a button: it would do nothing and have the same name as the submit button.
            onClick={isCurrent ? undefined : () => onChange(choice.mode)}
          >
            {choice.label}
          </TicketButton>
        );
      })}
    </div>
  );
}
