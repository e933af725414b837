import type { EnergyPip as Pip } from '#shared/cards/pips';
import { manaTextTokens, type TextToken } from '#shared/cards/text-tokens';
import './symbols.css';

interface EnergyPipProps {
  pip: Pip;
  size?: 'sm' | 'md';
}

/** A coloured disc with a letter, instead of the game's own symbol. */
export function EnergyPip({ pip, size = 'sm' }: EnergyPipProps) {
  const { name, letter, color, ink } = pip;
  return (
    <span
      className={`qlmr-pip qlmr-pip--${size}`}
      role="img"
      aria-label={name}
      title={name}
      style={{ background: color, color: ink }}
    >
      {letter}
    </span>
  );
}

export function PipRow({ pips }: { pips: readonly Pip[] }) {
  return (
    <span className="qlmr-pip-row">
      {pips.map((pip, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a cost can contain the same pip twice.
        <EnergyPip key={index} pip={pip} size="md" />
      ))}
    </span>
  );
}

/** A text in which symbols are shown as discs. */
export function TextSegments({ segments }: { segments: readonly TextToken[] }) {
  return segments.map((segment, index) =>
    // biome-ignore lint/suspicious/noArrayIndexKey: the parts of a text never change their order.
    segment.kind === 'text' ? segment.value : <EnergyPip key={index} pip={segment.pip} />,
  );
}

export function CostText({ value }: { value: string | number }) {
  return <TextSegments segments={manaTextTokens(String(value))} />;
}
