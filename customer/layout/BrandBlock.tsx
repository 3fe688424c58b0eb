/*
 * Puts the brand mark beside two lines of text, the brand and the portal.
 */
import { BrandMark } from '../shared/BrandMark';
import classes from './BrandBlock.module.css';

export const BrandBlock = () => (
  <div className={classes.block}>
    <BrandMark />
    <div>
      <div className={classes.name}>Brimvale</div>
      <div className={classes.portal}>Consumer</div>
    </div>
  </div>
);
