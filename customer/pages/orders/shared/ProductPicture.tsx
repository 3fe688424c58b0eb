import { assetUrl } from '../../../frame/assetUrl';
import classes from './ProductPicture.module.css';

/** Stands beside the product's name. */
export const ProductPicture = ({ address }: { address: string }) => (
  <img src={assetUrl(address)} alt="" loading="lazy" className={classes.picture} />
);
