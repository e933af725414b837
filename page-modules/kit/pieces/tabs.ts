import { attributes, html, type Markup } from '#shared/lib/markup';
import type { Content } from './button';
import { pill } from './pill';
import './tabs.css';

export interface TabsOptions<Value extends string> {
  /** Prefix of the ids; must be unique in the page. */
  name: string;
  label: string;
  tabs: readonly { value: Value; label: string; count?: number }[];
  value: Value;
  /** Returns the attributes that connect a tab to its handler. */
  on: (value: Value) => Markup;
  className?: string;
  /** Extra classes of the tabs and their counts, for hosts and their scripts. */
  partClasses?: { tab: string; count: string };
}

/** A tab bar with the content of the selected tab. Omit `content` if it is drawn elsewhere. */
export function tabs<Value extends string>(options: TabsOptions<Value>, content?: Content): Markup {
  const { name, label, value, on, className, partClasses } = options;
  const panelId = `${name}-panel-${value}`;
  const drawTab = (tab: TabsOptions<Value>['tabs'][number]) => {
    const isChosen = tab.value === value;
    return html`
      <button type="button" class="qlmr-tabs__tab${partClasses && ` ${partClasses.tab}`}${isChosen && ' on'}" role="tab"${attributes(
        {
          id: `${name}-tab-${tab.value}`,
          'aria-selected': String(isChosen),
          'aria-controls': isChosen && content !== undefined && panelId,
          tabindex: isChosen ? 0 : -1,
        },
      )}${on(tab.value)}>${tab.label} ${tab.count !== undefined && pill(tab.count, { className: partClasses?.count })}</button>`;
  };
  return html`
    <div class="qlmr-tabs__bar${className && ` ${className}`}" role="tablist" aria-label="${label}" data-tab-row>
      ${options.tabs.map(drawTab)}
    </div>
    ${
      content !== undefined &&
      html`<div id="${panelId}" role="tabpanel" aria-labelledby="${name}-tab-${value}">${content}</div>`
    }`;
}
