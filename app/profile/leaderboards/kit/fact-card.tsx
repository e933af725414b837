import type { ReactNode } from 'react';
import { Panel } from '../../../core/kit/layout/panel';
import { type Asked, Loaded } from './loaded';

interface FactCardProps<T> {
  title: string;
  of: Asked<T>;
  failure: string;
  /** Always shown above the content, even while it is loading. */
  head?: ReactNode;
  children: (answer: T) => ReactNode;
}

/** A card beside a view. It disappears if the loaded answer has no content for it. */
export function FactCard<T>({ title, of, failure, head, children }: FactCardProps<T>) {
  const content = of.answer !== null && children(of.answer);
  if (of.answer !== null && !content) return null;
  return (
    <Panel title={title} accent="colosseum">
      {head}
      <Loaded of={of} failure={failure}>
        {() => content}
      </Loaded>
    </Panel>
  );
}
