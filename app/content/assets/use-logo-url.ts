/*
 * Returns the URL of the logo that suits the current theme, and follows when the theme changes.
 */
import { useThemeStore } from '../../core/theme/theme-store';
import { resolveAssetUrl } from './resolve-asset-url';

export function useLogoUrl(): string {
  const isLight = useThemeStore((store) => store.worn === 'light');
  return resolveAssetUrl(isLight ? '/logos/quillmoor-logo-light.webp' : '/logos/quillmoor-logo.webp');
}
