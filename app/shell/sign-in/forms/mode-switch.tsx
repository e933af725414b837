import { classNames } from '#shared/lib/class-names';
import { RadioCardGroup } from '../../../core/kit/choices/radio-card-group';
import '#shared/ui/kit/segmented-control.css';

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
    <RadioCardGroup label="Account" className="seg-slab qlmr-login__modes">
      {CHOICES.map((choice) => {
        const isCurrent = choice.mode === mode;
        return (
          // biome-ignore lint/a11y/useSemanticElements: looks as the switches between views do.
          <button
            key={choice.mode}
            type="button"
            className={classNames('t', isCurrent && 'on')}
            role="radio"
            aria-checked={isCurrent}
            onClick={() => !isCurrent && onChange(choice.mode)}
          >
            {choice.label}
          </button>
        );
      })}
    </RadioCardGroup>
  );
}
