/**
 * Words whose letters, side by side, also spell something that chat masks: "is she male", "The Bulls hit twice". A
 * new word of the filter may need more of them: try it on a few megabytes of ordinary text.
 */
const EVERYDAY_WORDS = new Set(
  [
    'a ad add added adding adds ads an as back backs be bean bee bit bull bulls chin dill dip dips do',
    'dumb er err erred erring errs he head headed header headers heading heads hit hits hitter hitters',
    'hitting hole holes it itch itched itches itching itchy its job jobs king locks low lutes male males pic',
    'pics puss rag she shh shhh shiites sin ssh tardy to too towel utter wan wat watt watts we wee well wet yes',
  ].flatMap((words) => words.split(' ')),
);

/** What is left of a word after an apostrophe or within a short form: "it's hit", "you're tardy", "the U.S. hit". */
const WORD_ENDS = new Set(['s', 't', 're']);

/** An amount, a price or a number of seconds, whose digits would pass for letters: "5 hit points", "for 5s hit". */
const NUMBER = /^[\d$]+s?$/;

/** Blanks, and the hyphen of "55-hit combo": any other one may stand within a masked word. */
const WORD_BREAK = /[._-]*\s[\s._-]*|(?<=\d)-/;

function isEverydayWord(word: string): boolean {
  return EVERYDAY_WORDS.has(word) || NUMBER.test(word);
}

/** Whether a text is nothing but everyday words in a row. `before` is the character that stands before it. */
export function isEverydayTalk(text: string, before: string): boolean {
  const [first = '', ...others] = text.toLowerCase().split(WORD_BREAK);
  const isWordEnd = /['’.]/.test(before) && WORD_ENDS.has(first);
  return (isWordEnd || isEverydayWord(first)) && others.every(isEverydayWord);
}
