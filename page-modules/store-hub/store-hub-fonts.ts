import href from './display-fonts.css?url';

const MARK = 'data-qlmr-display-fonts';

let uses = 0;

/** Adds the fonts of TV screens to the page while previews are shown. Each `acquire` needs a `release`. */
export const storeHubFonts = {
  href,

  acquire(): void {
    uses += 1;
    if (document.head.querySelector(`link[${MARK}]`)) return;
    const link = document.createElement('link');
    link.rel = 'stylesheet';
    link.href = href;
    link.setAttribute(MARK, '');
    document.head.append(link);
  },

  release(): void {
    if (uses === 0) return;
    uses -= 1;
    if (uses === 0) document.head.querySelector(`link[${MARK}]`)?.remove();
  },
};

declare module '#modules/kit/frame/libraries' {
  interface Libraries {
    storeHubFonts: typeof storeHubFonts;
  }
}
