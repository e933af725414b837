/*
 * Lists the sections of the kit page as pairs of a title and a component. The page walks the list
 * in order and renders each component once per theme, side by side. A new section therefore needs
 * only an import and an entry here.
 */
import type { ComponentType } from 'react';
import { Banners } from './sections/banners';
import { Buttons, Tickets } from './sections/buttons';
import { CardFaces, CardLookups } from './sections/cards';
import { Choices } from './sections/choices';
import { Dialogs } from './sections/dialogs';
import { Fields } from './sections/fields';
import { Filters } from './sections/filters';
import { Colours, Type } from './sections/foundation';
import { Headings } from './sections/headings';
import { GameGlyphs, Icons } from './sections/icons';
import { Panels } from './sections/panels';
import { Portraits } from './sections/portraits';
import { GameRails } from './sections/rails';
import { Rows } from './sections/rows';
import { States } from './sections/states';
import { TextKit } from './sections/text-kit';
import { Tiles } from './sections/tiles';

/**
 * The capital in `Pieces` matters: JSX treats a lower-case tag name as an HTML element, not as a
 * component.
 */
interface KitSection {
  /**
   * Also the React key of the section, so it must be unique in the list.
   */
  title: string;
  /** Rendered once for each theme. */
  Pieces: ComponentType;
}

/**
 * The order here is the order on the page. The components get no props, so each must bring its own
 * sample data, and any state it holds is separate for the light and the dark copy.
 */
export const KIT_SECTIONS: readonly KitSection[] = [
  { title: 'Colours', Pieces: Colours },
  { title: 'Type', Pieces: Type },
  { title: 'Buttons', Pieces: Buttons },
  { title: 'Ticket buttons and badges', Pieces: Tickets },
  { title: 'Fields', Pieces: Fields },
  { title: 'Section headings', Pieces: Headings },
  { title: 'Panels', Pieces: Panels },
  { title: 'Tiles', Pieces: Tiles },
  { title: 'Notices, cards and rows', Pieces: Rows },
  { title: 'Empty, failed and loading', Pieces: States },
  { title: 'Dialogs and menus', Pieces: Dialogs },
  { title: 'Game rails', Pieces: GameRails },
  { title: 'Choices', Pieces: Choices },
  { title: 'Icons', Pieces: Icons },
  { title: 'Game glyphs', Pieces: GameGlyphs },
  { title: 'Players and heroes', Pieces: Portraits },
  { title: 'Banners', Pieces: Banners },
  { title: 'Filters', Pieces: Filters },
  { title: 'Components, and the same pieces as text', Pieces: TextKit },
  { title: 'Card faces', Pieces: CardFaces },
  { title: 'Card lookup', Pieces: CardLookups },
];
