/*
 * Draws the logo from the branding query as a square image. While the query has no data,
 * brandMarkUrl gets the result for an undefined logo.
 */
import { brandMarkUrl } from '../api/branding';
import { assetUrl } from '../frame/assetUrl';
import classes from './BrandMark.module.css';
import { useBranding } from './useBranding';

export function BrandMark({ size = 32 }: { size?: number }) {
  const { data } = useBranding();
  const logo = assetUrl(data?.logo_url);
  return <img src={brandMarkUrl(logo)} alt="" width={size} height={size} className={classes.mark} />;
}
