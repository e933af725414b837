import { esc } from '#shared/lib/markup';
import { renderBracket } from './draw-bracket';
import { renderGroups } from './draw-groups';

/** What draws brackets and groups for page modules, as `bracketRender` on the `QLMR` namespace. */
export const bracketRenderModule = { renderBracket, renderGroups, esc };
