import type { ReactNode } from 'react';
import { LineIcon } from '../../../core/kit/icons/line-icon';
import { styleVariables } from '../../../core/kit/style-variables';
import './topic-card.css';

export interface Topic {
  title: string;
  description: string;
  /** A CSS colour. */
  color: string;
  /** The shapes for a `LineIcon`. */
  icon: ReactNode;
}

/** A card for one of the topics that a step explains. */
export function TopicCard({ topic, tag }: { topic: Topic; tag?: string }) {
  return (
    <li className="qlmr-topic" style={styleVariables({ '--tone': topic.color })}>
      <span className="qlmr-topic__icon">
        <LineIcon>{topic.icon}</LineIcon>
      </span>
      <div>
        {tag && <p className="qlmr-topic__tag">{tag}</p>}
        <h2 className="qlmr-topic__title">{topic.title}</h2>
        <p className="qlmr-topic__text">{topic.description}</p>
      </div>
    </li>
  );
}
