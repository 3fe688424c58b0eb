import IconHeadset from '@tabler/icons-react/icons/IconHeadset';
import { Link } from 'react-router';
import { useTexts } from '../../frame/i18n';
import classes from './SupportFab.module.css';

export function SupportFab() {
  const label = useTexts()('common.support');
  return (
    <Link to="/support?from=account" className={classes.button} aria-label={label} title={label}>
      <IconHeadset size={24} stroke={1.6} />
    </Link>
  );
}
