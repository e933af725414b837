/*
 * Lets the visitor switch between signing in and creating an account, with two ticket buttons that
 * act as one radio group. The parent owns the mode: a click only reports the choice through
 * `onChange`, and the new `mode` prop then moves the highlight.
 */
import { moveFocus } from '../../dom/arrow-focus';
import { TicketButton } from '../../kit/buttons/ticket-button';

const CHOICES = [
  { mode: 'login', label: 'Sign In' },
  { mode: 'register', label: 'Create Account' },
] as const;

type ChosenMode = (typeof CHOICES)[number]['mode'];

/**
 * 'forgot' has no button here, so callers must narrow it away before they pass `mode`.
 */
export type LoginMode = ChosenMode | 'forgot';

interface ModeSwitchProps {
  mode: ChosenMode;
  onChange: (mode: ChosenMode) => void;
}

export function ModeSwitch({ mode, onChange }: ModeSwitchProps) {
  return (
    <div
      className="qlmr-login__modes"
      role="radiogroup"
      aria-label="Account"
      onKeyDown={(event) => moveFocus(event, 'button')}
    >
      {CHOICES.map((choice) => {
        const isCurrent = choice.mode === mode;
        return (
          <TicketButton
            key={choice.mode}
            size="md"
            variant={isCurrent ? 'solid' : 'outline'}
            active={isCurrent}
            role="radio"
            aria-checked={isCurrent}
            onClick={() => !isCurrent && onChange(choice.mode)}
          >
            {choice.label}
          </TicketButton>
        );
      })}
    </div>
  );
}
