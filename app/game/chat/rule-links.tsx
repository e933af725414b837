/*
 * Finds rule tokens in chat texts and draws them as labelled chips. The hook gathers the titles
 * from the hero rules and the pack files into one map, which the component uses to name each chip.
 * Links work before the titles have loaded, only with the section id as their name.
 */
import { Fragment, type ReactNode, useEffect, useMemo, useState } from 'react';
import type { RulesDocument } from '#shared/api/rules';
import { ownValue } from '#shared/lib/records';
import { useHeroContentStore } from '../../content/heroes/hero-content-store';
import { usePackStore } from '../../content/packs/pack-store';
import { useRulesPanelStore } from '../../content/rules/panel/rules-panel-store';
import { parseRulesDocument } from '../../content/rules/rules-document';

/**
 * `[rule:mtg:combat]` gives the game `mtg` and the section `combat`. The `g` flag is required, as
 * `matchAll` throws without it.
 */
const RULE_LINK_PATTERN = /\[rule:(dice-throne|pokemon|mtg):([\w-]+)\]/g;

const RULE_LINK_GAME_LABELS = { 'dice-throne': 'Dice Throne', pokemon: 'Pokemon', mtg: 'MTG' } as const;

/** Game id in chat links → pack id. Hero rules come from `useHeroContentStore` instead. */
const RULE_PACKS = { pokemon: 'pokemon-tcg', mtg: 'mtg' } as const;

/** "game:section" → title of the rule. */
export type RuleTitles = ReadonlyMap<string, string>;

/** The titles of all rules that chat messages can link to, from the installed packs. */
export function useRuleTitles(): RuleTitles {
  const heroRules = useHeroContentStore((store) => store.rules);
  const [packRules, setPackRules] = useState<Readonly<Record<string, RulesDocument | null>>>({});
  useEffect(() => {
    void useHeroContentStore.getState().loadRules();
    let isGone = false;
    // The packs are read independently. One that can't be read is skipped silently, and its links
    // show their section ids.
    for (const [game, packId] of Object.entries(RULE_PACKS)) {
      usePackStore
        .getState()
        .readPackFile(packId, 'rules.json')
        .then(
          (text) => {
            // The files may arrive in any order, so each is merged into the latest state;
            // spreading an older copy could lose the other one. `isGone` drops a file that arrives
            // after unmounting.
            if (!isGone) setPackRules((found) => ({ ...found, [game]: parseRulesDocument(text) }));
          },
          () => {},
        );
    }
    return () => {
      isGone = true;
    };
  }, []);
  return useMemo(
    () => buildRuleTitleIndex({ 'dice-throne': heroRules, ...packRules }),
    [heroRules, packRules],
  );
}

function buildRuleTitleIndex(documents: Readonly<Record<string, RulesDocument | null>>): RuleTitles {
  // Section ids are prefixed with their game, because two games may use the same id. Documents
  // that are null add no entries.
  return new Map(
    Object.entries(documents).flatMap(([game, rules]) =>
      (rules?.sections ?? []).map(({ id, title }): [string, string] => [`${game}:${id}`, title]),
    ),
  );
}

/** Draws the rule links in a text as chips. Only those to hero rules can be clicked. */
export function RuleLinks({ text, titles }: { text: string; titles: RuleTitles }) {
  const openRules = useRulesPanelStore((store) => store.open);
  const parts: ReactNode[] = [];
  // End of the last token found. "See [rule:mtg:combat]!" thus becomes "See ", a chip and "!", the
  // last piece being added after the loop.
  let end = 0;
  for (const { 0: token, 1: game = '', 2: section = '', index } of text.matchAll(RULE_LINK_PATTERN)) {
    parts.push(text.slice(end, index));
    end = index + token.length;
    const title = titles.get(`${game}:${section}`) ?? section;
    const label = (
      <>
        <span aria-hidden="true">📖</span>
        {`${ownValue(RULE_LINK_GAME_LABELS, game) ?? game}: ${title}`}
      </>
    );
    parts.push(
      game === 'dice-throne' ? (
        <button type="button" className="qlmr-game-chat__rule" onClick={() => openRules({ kind: 'home' })}>
          {label}
        </button>
      ) : (
        <span className="qlmr-game-chat__rule">{label}</span>
      ),
    );
  }
  parts.push(text.slice(end));
  // biome-ignore lint/suspicious/noArrayIndexKey: a message never changes.
  return parts.map((part, index) => <Fragment key={index}>{part}</Fragment>);
}
