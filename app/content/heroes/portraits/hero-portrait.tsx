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
  /** "tile" for a silhouette that fills a tile, "mask" for one in the colour of the text. */
  variant?: 'tile' | 'mask';
  /** Shown instead of the first letter. */
  blank?: ReactNode;
}

/**
 * A hero's picture. Until it is loaded, or if there is none, a silhouette is shown, or else the first letter of the
 * name.
 */
export function HeroPortrait(props: HeroPortraitProps) {
  const packVersion = useSyncExternalStore(subscribePackPortraits, getPackPortraitsVersion);
  // The key starts again with the first file type: another pack may contain a picture that was missing.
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
    // Pass no `name` if it is shown beside the picture: then screen readers skip the picture.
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

/** `picture` contains the attributes of the `<img>`, or null after all file types have failed. */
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
