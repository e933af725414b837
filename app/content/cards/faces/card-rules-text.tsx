import { Fragment } from 'react';
import { splitKeywords, type TextRun } from '#shared/cards/keywords';
import { cardTextTokens } from '#shared/cards/text-tokens';
import { TextSegments } from './symbols';
import './card-rules-text.css';

interface CardRulesTextProps {
  text: string;
  /** The colour of keywords. */
  color: string;
  /** A `GameType` or the game's name in the card catalog. */
  game: string;
}

export function CardRulesText({ text, color, game }: CardRulesTextProps) {
  const draw = ({ kind, value }: TextRun) => {
    const content = <TextSegments segments={cardTextTokens(value, game)} />;
    if (kind === 'keyword') return <b style={{ color }}>{content}</b>;
    return kind === 'reminder' ? <i className="qlmr-card-reminder">{content}</i> : content;
  };
  return (
    <p className="qlmr-card-rules">
      {splitKeywords(text, game).map((run, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the parts of a text never change their order.
        <Fragment key={index}>{draw(run)}</Fragment>
      ))}
    </p>
  );
}
