/*
 * Shows notices, promo cards, list rows, a long list, a table and the sticky action bar with fixed
 * sample data. It holds no state, and the buttons have no handlers. Several parts appear both full
 * and bare, so that the layout can be compared when optional parts are left out.
 */
import { ListRow } from '../../core/kit/cards/list-row';
import { PromoCard } from '../../core/kit/cards/promo-card';
import { Icon } from '../../core/kit/icons/icon';
import { LongList } from '../../core/kit/layout/long-list';
import { Panel } from '../../core/kit/layout/panel';
import { StickyActionBar } from '../../core/kit/layout/sticky-action-bar';
import { FormMessage } from '../../core/kit/notices/form-message';
import { PhysicalGameNotice } from '../../core/kit/notices/physical-game-notice';

/**
 * The numbers are ready-made strings, so the table prints them as they stand and formats nothing.
 * The player name is the React key of a row and must be unique.
 */
const RANKS = [
  ['Ada', 'Dice Throne', '128', '61%'],
  ['Bo', 'Lorcana', '9', '55.6%'],
] as const;

/**
 * Counts from 1 to 400: index 0 becomes Table 1 and index 399 becomes Table 400. Built once when
 * the module loads, so LongList gets the same array on each render.
 */
const HUNDREDS = Array.from({ length: 400 }, (_, index) => index + 1);

/**
 * LongList takes a function as its child and is told a row height of 4rem, which makes 1600rem for
 * all 400 rows. If ListRow changes its height, that figure has to follow.
 */
export function Rows() {
  // The button in the action bar refers to sticky-action-bar-reason through aria-describedby. A
  // screen reader can read out the reason just as long as an element on the page carries that id,
  // so the two must be renamed together.
  return (
    <>
      <PhysicalGameNotice />
      <FormMessage tone="error">Wrong name or password.</FormMessage>
      <FormMessage tone="neutral">A link is on its way to your inbox.</FormMessage>
      <FormMessage tone="notice">Your account is scheduled for deletion.</FormMessage>
      <div className="kit-page__grid">
        <PromoCard
          glyph={<Icon name="cards" />}
          title="Bring your own deck"
          body="Show it to the camera once, and we keep the list."
          cta={{ to: '/game-library', label: 'Open the library' }}
        />
        <PromoCard title="No glyph, no link" body="Only words." />
      </div>
      <Panel title="Upcoming" padding="none">
        <ListRow
          date={{ month: 'Jan', day: '14' }}
          title="Friday night league"
          to="/events"
          meta="The Copper Die · 19:00"
          badges={<span className="qlmr-badge qlmr-badge--green">Open</span>}
          right="12 / 16"
          action={
            <button type="button" className="qlmr-btn qlmr-btn--sm">
              Join
            </button>
          }
        />
        <ListRow date={{ month: 'Feb', day: '2' }} title="A plain row" meta="Leads nowhere" />
      </Panel>
      <Panel title="Hundreds of rows" padding="none">
        <div className="kit-page__scroll">
          <LongList items={HUNDREDS} rowHeight="4rem">
            {(number) => <ListRow key={number} title={`Table ${number}`} meta="Drawn when it is near" />}
          </LongList>
        </div>
      </Panel>
      <Panel title="Leaderboard" padding="sm">
        <table className="qlmr-table">
          <thead>
            <tr>
              <th>Player</th>
              <th>Favourite</th>
              <th className="is-number">Matches</th>
              <th className="is-number">Win rate</th>
            </tr>
          </thead>
          <tbody>
            {RANKS.map(([player, game, matches, rate]) => (
              <tr key={player}>
                <td>{player}</td>
                <td>{game}</td>
                <td className="is-number">{matches}</td>
                <td className="is-number">{rate}</td>
              </tr>
            ))}
          </tbody>
        </table>
      </Panel>
      <StickyActionBar
        left={<span className="qlmr-badge">Draft</span>}
        middle="2 of 3 steps done"
        disabledReason="Choose a game first"
        primary={
          <button
            type="button"
            className="qlmr-btn qlmr-btn--primary"
            aria-describedby="sticky-action-bar-reason"
            disabled
          >
            Create lobby
          </button>
        }
      />
    </>
  );
}
