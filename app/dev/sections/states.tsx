/*
 * Shows the empty, failed and loading states of the kit. Retrying in the failed panel puts the
 * Recent panel into its loading state, and a timer brings its two rows back after two and a half
 * seconds.
 */
import { useEffect, useState } from 'react';
import { ListRow } from '../../core/kit/cards/list-row';
import { Icon } from '../../core/kit/icons/icon';
import { Panel } from '../../core/kit/layout/panel';
import { EmptyState } from '../../core/kit/notices/empty-state';
import { FailedState } from '../../core/kit/notices/failed-state';
import { LoadingLine } from '../../core/kit/notices/loading-line';
import { Skeleton } from '../../core/kit/notices/skeleton';

export function States() {
  const [isLoading, setLoading] = useState(false);
  // Runs when isLoading changes. A second retry while loading sets true again, which is no change,
  // so the running timer is not extended.
  useEffect(() => {
    if (!isLoading) return;
    const timer = setTimeout(() => setLoading(false), 2500);
    // Stops the timer when the section unmounts, so it does not fire for a component that is gone.
    return () => clearTimeout(timer);
  }, [isLoading]);
  // The skeleton in the panel has two lines because two rows take its place.
  return (
    <>
      <div className="kit-page__grid">
        <Panel>
          <EmptyState
            icon={<Icon name="cards" />}
            title="No decks yet"
            action={
              <button type="button" className="qlmr-btn qlmr-btn--cyan">
                <Icon name="plus" /> New deck
              </button>
            }
          >
            Save one, and it is a click away in every lobby.
          </EmptyState>
        </Panel>
        <Panel>
          <FailedState onRetry={() => setLoading(true)}>Could not load your decks.</FailedState>
        </Panel>
      </div>
      <LoadingLine />
      <Panel title="Recent" padding="none">
        {isLoading ? (
          <Skeleton count={2} height="4rem" className="kit-page__rows" />
        ) : (
          ['Friday night league', 'Sunday draft'].map((title) => (
            <ListRow key={title} date={{ month: 'Jan', day: '14' }} title={title} meta="The Copper Die" />
          ))
        )}
      </Panel>
      <Skeleton count={4} height="6rem" className="qlmr-grid" />
    </>
  );
}
