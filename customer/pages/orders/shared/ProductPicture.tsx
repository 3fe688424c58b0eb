import { assetUrl } from '../../../frame/assetUrl';
import classes from './ProductPicture.module.css';

/** Has no alt text, since the product's name is beside it. */
export const ProductPicture = ({ address }: { address: string }) => (
  <img src={assetUrl(address)} alt="" loading="lazy" className={classes.picture} />
);
