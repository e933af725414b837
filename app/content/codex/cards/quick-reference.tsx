/*
 * Shows the rules summary of a game in a panel, followed by the legend of its card colours. The
 * caller loads the summary and passes it in, including the states for loading and failure. Loaded
 * Markdown is parsed into blocks, each block becomes an HTML element, and bold passages are
 * resolved last, inside the text of a block. No HTML string is ever inserted: the text reaches the
 * page as React children, so a tag in it appears literally.
 */
import { safeHttpUrl } from '../../../core/dom/safe-url';
import { Panel } from '../../../core/kit/layout/panel';
import { EmptyState } from '../../../core/kit/notices/empty-state';
import { LoadingLine } from '../../../core/kit/notices/loading-line';
import { OutsideLink } from '../../../core/kit/outside-link';
import { CardColourLegend, cardColourLegendEntries } from '../../cards/faces/card-colour-legend';
import { boldPieces, type QuickrefBlock, quickrefMarkdown } from './quickref-markdown';
import type { LoadedQuickRef } from './use-quick-ref';
import './quick-reference.css';

interface QuickReferenceProps {
  /** The game's name in the card catalog. */
  game: string;
  /**
   * Needed only for the notice that there is no summary yet. The heading uses the name that comes
   * with the loaded summary.
   */
  gameLabel: string;
  /**
   * Undefined while loading. The strings 'not-found' and 'error' take the place of the summary
   * when there is none to show.
   */
  quickRef: LoadedQuickRef | undefined;
}

/**
 * The legend depends on `game` alone, so it is visible even while the rules are loading or could
 * not be loaded.
 */
export function QuickReference({ game, ...text }: QuickReferenceProps) {
  return (
    <Panel accent="library" padding="lg" contentClassName="qlmr-quickref">
      <QuickReferenceText {...text} />
      <CardColourLegend entries={cardColourLegendEntries(game)} />
    </Panel>
  );
}

function QuickReferenceText({ gameLabel, quickRef }: Omit<QuickReferenceProps, 'game'>) {
  if (!quickRef) return <LoadingLine>Loading rules...</LoadingLine>;
  if (quickRef === 'error') return <EmptyState>Could not load the quick reference.</EmptyState>;
  if (quickRef === 'not-found') {
    return <EmptyState>Quick reference not available yet for {gameLabel}. Check back soon.</EmptyState>;
  }
  // Only the loaded object is left after the three returns above, so it can be taken apart here.
  const { name, markdown, rulesUrl } = quickRef;
  const url = safeHttpUrl(rulesUrl);
  return (
    <>
      <header className="qlmr-quickref__head">
        <h2>{name} — Quick Reference</h2>
        {url && <OutsideLink href={url}>Official rules ↗</OutsideLink>}
      </header>
      <QuickrefMarkdownView markdown={markdown} />
    </>
  );
}

function QuickrefMarkdownView({ markdown }: { markdown: string }) {
  const blocks = quickrefMarkdown(markdown);
  // Text made up of blank lines alone gives no blocks either.
  if (blocks.length === 0) return <p>No content yet.</p>;
  return (
    <div className="qlmr-quickref__text">
      {blocks.map((block, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the blocks never change their order.
        <Block key={index} {...block} />
      ))}
    </div>
  );
}

/** The page and the quick reference already have an `h1` and an `h2`. */
const HEADINGS = ['h3', 'h4', 'h5'] as const;

function Block(block: QuickrefBlock) {
  if (block.kind === 'paragraph') return <p>{<Inline text={block.text} />}</p>;
  if (block.kind === 'heading') {
    // Level 1 becomes `h3` and level 3 `h5`. A level beyond the list would also get `h5`.
    const Heading = HEADINGS[block.level - 1] ?? 'h5';
    return (
      <Heading>
        <Inline text={block.text} />
      </Heading>
    );
  }
  const List = block.ordered ? 'ol' : 'ul';
  return (
    <List>
      {block.items.map((item, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the items never change their order.
        <li key={index}>
          <Inline text={item} />
        </li>
      ))}
    </List>
  );
}

/**
 * The pieces alternate between plain and bold, starting with plain: "Draw **one** card" gives
 * "Draw ", "one" and " card", and index 1 is bold. If the text starts with a bold passage, the
 * first piece is empty, so the odd indexes still hold.
 */
function Inline({ text }: { text: string }) {
  // biome-ignore lint/suspicious/noArrayIndexKey: the pieces never change their order.
  return boldPieces(text).map((piece, index) => (index % 2 ? <b key={index}>{piece}</b> : piece));
}
