import { type ReactNode, useState, useSyncExternalStore } from 'react';
import { classNames } from '#shared/lib/class-names';
import { initialOf } from '../../../core/kit/portraits/initial';
import { getPackPortraitsVersion, subscribePackPortraits } from '../../assets/pack-portraits';
import { heroMaskStyle, heroPortraitCandidates, heroSilhouetteStyle } from './hero-images';
import './hero-portrait.css';

interface HeroPortraitProps {
  slug: string;
  name: string;
  className?: string;
  /** Whether the silhouette fills a tile or is cut out of whatever lies behind. */
  variant?: 'tile' | 'mask';
  /** Stands in for the letter. */
  blank?: ReactNode;
}

/** A hero's picture over the silhouette, which stays when there is no picture. Without either there is a letter. */
export function HeroPortrait(props: HeroPortraitProps) {
  const packVersion = useSyncExternalStore(subscribePackPortraits, getPackPortraitsVersion);
  // Another pack may have the picture that was missing, and another hero has pictures of its own.
  return <Portrait key={`${packVersion} ${props.slug}`} {...props} />;
}

function Portrait({ slug, name, className, variant = 'tile', blank }: HeroPortraitProps) {
  const { picture, isLoaded } = usePicture(slug);
  const mask = variant === 'mask' ? heroMaskStyle(slug) : null;
  const silhouette = mask ?? heroSilhouetteStyle(slug, 'tile') ?? undefined;
  const silhouetteClasses =
    silhouette && classNames('qlmr-hero-sil', mask && 'qlmr-hero-sil--mask', isLoaded && 'is-loaded');

  if (!picture) {
    const classes = classNames(silhouetteClasses ?? 'qlmr-hero-letter', className);
    // Beside the hero's name it has none of its own, and is decoration.
    const role = name ? { role: 'img', 'aria-label': name } : { 'aria-hidden': true };
    return (
      <span className={classes} style={silhouette} {...role}>
        {!silhouette && (blank ?? initialOf(name || slug))}
      </span>
    );
  }
  if (!mask) {
    const classes = classNames(silhouetteClasses, className);
    return <img {...picture} alt={name} className={classes} style={silhouette} />;
  }
  return (
    <span className={classNames('qlmr-hero-mask', className)}>
      <span className={silhouetteClasses} style={silhouette} aria-hidden="true" />
      <img {...picture} alt={name} />
    </span>
  );
}

/** The attributes of the first picture that loads; null when none does. */
function usePicture(slug: string) {
  const [failures, setFailures] = useState(0);
  const [isLoaded, setLoaded] = useState(false);
  const src = heroPortraitCandidates(slug).filter(Boolean)[failures];
  const picture = {
    src,
    loading: 'lazy',
    onLoad: () => setLoaded(true),
    onError: () => {
      setLoaded(false);
      setFailures(failures + 1);
    },
  } as const;
  return { isLoaded, picture: src ? picture : null };
}
