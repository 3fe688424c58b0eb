import { ActionIcon } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconMessageCircle from '@tabler/icons-react/icons/IconMessageCircle';
import { useQuery } from '@tanstack/react-query';
import { Boundary } from '../../../common/loading/Boundary';
import { lazyWithRetry } from '../../../common/loading/lazyWithRetry';
import { UnreadBadge } from '../../../common/notices/UnreadBadge';
import { supportQueries } from '../../api/administration/support';
import { useSession } from '../../frame/session';
import { useTranslation } from '../../frame/useTranslation';
import classes from './support.module.css';

const SupportPanel = lazyWithRetry(() => import('./SupportPanel'));
const POLL_INTERVAL = 30_000;

/** The button in the corner of every page that opens the support panel. */
export function SupportLauncher() {
  const { t } = useTranslation();
  const isSignedIn = useSession(({ token }) => token !== null);
  const [isOpen, panel] = useDisclosure();
  const { data } = useQuery({
    ...supportQueries.badge(),
    enabled: isSignedIn,
    refetchInterval: POLL_INTERVAL,
  });
  const title = t('support.liveChat.title');
  if (isOpen) {
    return (
      <div className={classes.panel} role="dialog" aria-label={title}>
        <Boundary onClose={panel.close}>
          <SupportPanel onClose={panel.close} />
        </Boundary>
      </div>
    );
  }
  return (
    <div className={classes.launcher}>
      <UnreadBadge count={isSignedIn ? (data?.count ?? 0) : 0}>
        <ActionIcon
          className={classes.button}
          variant="default"
          size={44}
          radius="xl"
          aria-label={title}
          title={title}
          onClick={panel.open}
        >
          <IconMessageCircle size={20} stroke={1.6} />
        </ActionIcon>
      </UnreadBadge>
    </div>
  );
}
