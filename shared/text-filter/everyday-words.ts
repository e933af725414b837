/**
 * Words that contain profanity when they are written together, as in "is she male" or "The Bulls hit twice". If you add
 * a word to the filter, test it with a few megabytes of ordinary text: it may need more exceptions here.
 */
const EVERYDAY_WORDS = new Set(
  [
    'a ad add added adding adds ads an as back backs be bean bee bit bull bulls chin dill dip dips do',
    'dumb er err erred erring errs he head headed header headers heading heads hit hits hitter hitters',
    'hitting hole holes it itch itched itches itching itchy its job jobs king locks low lutes male males pic',
    'pics puss rag she shh shhh shiites sin ssh tardy to too towel utter wan wat watt watts we wee well wet yes',
  ].flatMap((words) => words.split(' ')),
);

/** The end of a contraction or abbreviation: "it's hit", "you're tardy", "the U.S. hit". */
const WORD_ENDS = new Set(['s', 't', 're']);

/** Numbers, prices and durations, whose digits could be read as letters: "5 hit points", "for 5s hit". */
const NUMBER = /^[\d$]+s?$/;

/** White space, and a hyphen after a digit ("55-hit combo"). Other hyphens may be part of a disguised word. */
const WORD_BREAK = /[._-]*\s[\s._-]*|(?<=\d)-/;

function isEverydayWord(word: string): boolean {
  return EVERYDAY_WORDS.has(word) || NUMBER.test(word);
}

/** Whether a match consists only of ordinary words. `before` is the character before it. */
export function isEverydayTalk(text: string, before: string): boolean {
  const [first = '', ...others] = text.toLowerCase().split(WORD_BREAK);
  const isWordEnd = /['’.]/.test(before) && WORD_ENDS.has(first);
  return (isWordEnd || isEverydayWord(first)) && others.every(isEverydayWord);
}
