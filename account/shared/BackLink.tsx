import IconArrowLeft from '@tabler/icons-react/icons/IconArrowLeft';
import { Link } from 'react-router';
import classes from './BackLink.module.css';

/** Above a page's heading. */
export const BackLink = ({ to, children }: { to: string; children: string }) => (
  <Link to={to} className={classes.link}>
    <IconArrowLeft size={16} stroke={1.6} />
    {children}
  </Link>
);
