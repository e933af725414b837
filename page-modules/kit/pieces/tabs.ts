import { attributes, html, type Markup } from '#shared/lib/markup';
import type { Content } from './button';
import { pill } from './pill';
import './tabs.css';

export interface TabsOptions<Value extends string> {
  /** Makes the ids of the parts unique in the page. */
  name: string;
  label: string;
  tabs: readonly { value: Value; label: string; count?: number }[];
  value: Value;
  /** The attributes that have a tab choose its value. */
  on: (value: Value) => Markup;
  className?: string;
  /** The classes of a tab and of its count, by which hosts and their scripts find them. */
  partClasses?: { tab: string; count: string };
}

/** The sections of a page, of which one is shown. The bar alone, when what it shows is drawn elsewhere. */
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
