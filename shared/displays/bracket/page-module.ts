import { esc } from '#shared/lib/markup';
import { renderBracket } from './draw-bracket';
import { renderGroups } from './draw-groups';

/**
 * The functions that draw brackets and groups for page modules. Installed as `bracketRender` on the `QLMR` namespace.
 */
export const bracketRenderModule = { renderBracket, renderGroups, esc };
