/*
 * Shows avatars, frames, difficulty pips and hero pictures, including their edge cases. The
 * avatars cover an empty name, an image and the online mark. The pips run from 1 to 6 and then
 * once more at a larger size, and the last hero strip gets an empty list.
 */
import { PORTRAIT_BORDERS } from '#shared/profile/cosmetics';
import { DifficultyPips } from '../../content/heroes/portraits/difficulty-pips';
import { HeroPortrait } from '../../content/heroes/portraits/hero-portrait';
import { HeroStrip } from '../../content/heroes/portraits/hero-strip';
import { Avatar } from '../../core/kit/portraits/avatar';
import { PortraitFrame } from '../../core/kit/portraits/portrait-frame';
import { PresenceDot } from '../../core/kit/portraits/presence-dot';

/**
 * The strips receive these records whole, while the portraits take just slug and name. The rows
 * differ on purpose: more wins than losses, losses that are null, more losses than wins, and zero
 * games under a slug that is a bare question mark. Slugs serve as React keys, so they must differ.
 */
const HEROES = [
  { slug: 'monk', name: 'Monk', wins: 6, losses: 4 },
  { slug: 'shadow-thief', name: 'Shadow Thief', wins: 5, losses: null },
  { slug: 'paladin', name: 'Paladin', wins: 1, losses: 7 },
  { slug: '?', name: 'Nobody', wins: 0, losses: 0 },
];

export function Portraits() {
  return (
    <>
      <div className="kit-page__row">
        <Avatar name="Ada" />
        <Avatar name="" />
        <Avatar name="Bo" size="lg" ring="gold" />
        <Avatar name="Cleo" size="lg" ring="chrome" url="./favicon.png" />
        <Avatar name="Dov" size="xl" ring="coral" />
        <Avatar name="Eve" isOnline />
        <Avatar name="Finn" size="xl" isOnline />
        <PresenceDot isOnline />
        <PresenceDot isOnline={false} />
      </div>
      <div className="kit-page__row">
        {PORTRAIT_BORDERS.map((border) => (
          <PortraitFrame key={border} border={border} size="sm">
            <Avatar name={border} />
          </PortraitFrame>
        ))}
      </div>
      <div className="kit-page__row">
        {[1, 2, 3, 4, 5, 6].map((value) => (
          <DifficultyPips key={value} value={value} showLabel />
        ))}
        <DifficultyPips value={5} size={48} />
      </div>
      <div className="kit-page__row">
        {HEROES.map(({ slug, name }) => (
          <HeroPortrait key={slug} slug={slug} name={name} variant="mask" className="kit-page__portrait" />
        ))}
      </div>
      <HeroStrip characters={HEROES} />
      <HeroStrip characters={HEROES} size="sm" />
      <HeroStrip characters={[]} />
    </>
  );
}
