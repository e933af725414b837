/*
 * Shows how to play a hero and how to counter it, as two panels of paragraphs. An empty list drops
 * its panel, and one notice replaces both if there are no texts at all.
 */
import { Panel } from '../../../core/kit/layout/panel';
import { EmptyState } from '../../../core/kit/notices/empty-state';
import type { HeroDetail } from './hero-detail';
import { Paragraphs } from './paragraphs';

export function HeroStrategy({ detail: { name, strategy, counter_play } }: { detail: HeroDetail }) {
  // Neither list can be undefined, because `heroDetail` falls back to empty ones.
  if (strategy.length === 0 && counter_play.length === 0) {
    return <EmptyState>{`Strategy data not yet available for ${name}.`}</EmptyState>;
  }
  return (
    <>
      {strategy.length > 0 && (
        <Panel title="How to Play" accent="library">
          <Paragraphs texts={strategy} />
        </Panel>
      )}
      {counter_play.length > 0 && (
        <Panel title="How to Counter" accent="arena">
          <Paragraphs texts={counter_play} />
        </Panel>
      )}
    </>
  );
}
