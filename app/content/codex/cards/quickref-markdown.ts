export type QuickrefBlock =
  | { kind: 'heading'; level: number; text: string }
  | { kind: 'list'; ordered: boolean; items: string[] }
  | { kind: 'paragraph'; text: string };

const HEADING = /^(#{1,3})\s+(\S.*)$/;
const LIST_ITEM = /^\s*([-*]|\d+\.)\s+(\S.*)$/;

/** Parses the small subset of Markdown that quick references use. Everything else is plain text. */
export function quickrefMarkdown(markdown: string): QuickrefBlock[] {
  const blocks: QuickrefBlock[] = [];
  /** The block that the next line may continue. */
  let open: QuickrefBlock | undefined;
  const begin = (block: QuickrefBlock) => {
    blocks.push(block);
    open = block;
  };

  for (const line of markdown.split(/\r?\n/)) {
    const text = line.trim();
    const [, signs, title] = HEADING.exec(line) ?? [];
    const [, marker, item] = LIST_ITEM.exec(line) ?? [];
    if (text === '') open = undefined;
    else if (signs && title) begin({ kind: 'heading', level: signs.length, text: title.trim() });
    else if (marker && item) {
      if (open?.kind === 'list') open.items.push(item.trim());
      else begin({ kind: 'list', ordered: /\d/.test(marker), items: [item.trim()] });
    } else if (open?.kind === 'paragraph') open.text += ` ${text}`;
    else begin({ kind: 'paragraph', text });
  }
  return blocks;
}

/** Splits the text into pieces. Every second one is bold. */
export function boldPieces(text: string): string[] {
  return text.split(/\*\*(.+?)\*\*/);
}
