/*
 * Shows the page banner once for each pillar, with every slot filled: eyebrow, accented title,
 * subtitle, action and statistics. Below them, a grid shows the sparkle field in four tones, each
 * inside a panel. All content is fixed sample text, and the button does nothing.
 */
import { PILLARS } from '#shared/navigation/pillars';
import { PageBanner } from '../../core/kit/banner/page-banner';
import { SparkleField } from '../../core/kit/banner/sparkle-field';
import { Panel } from '../../core/kit/layout/panel';
import { StatTile } from '../../core/kit/tiles/stat-tile';

/**
 * The banners follow `PILLARS`, so a pillar added there appears here without a change. The sparkle
 * tones are listed by hand and have to be extended here.
 */
export function Banners() {
  return (
    <>
      {PILLARS.map((pillar) => (
        <PageBanner
          key={pillar}
          pillar={pillar}
          eyebrow={`The ${pillar}`}
          title={
            <>
              Own the <span className="qlmr-banner__accent">table</span>
            </>
          }
          subtitle="A home for every card, every game, and every player."
          actions={
            <button type="button" className="qlmr-btn">
              Find a table
            </button>
          }
        >
          <div className="qlmr-statrow">
            <StatTile value="128" label="Tables tonight" />
            <StatTile value="9" label="Free seats" accent="gold" />
          </div>
        </PageBanner>
      ))}
      <div className="kit-page__grid">
        {(['gold', 'teal', 'magenta', 'cream'] as const).map((tone) => (
          <Panel key={tone} padding="lg">
            <SparkleField tone={tone} count={10} />
            <p>Nothing here yet</p>
          </Panel>
        ))}
      </div>
    </>
  );
}
