import { Modal, UnstyledButton } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { useLocation, useNavigate } from 'react-router';
import { Boundary } from '../../../common/loading/Boundary';
import { lazyWithRetry } from '../../../common/loading/lazyWithRetry';
import { PageLoader } from '../../../common/office/PageLoader';
import { useScreenUpTo } from '../../../common/office/useScreenUpTo';
import { useTranslation } from '../../frame/useTranslation';
import { PersonAvatar } from './PersonAvatar';
import classes from './SettingsDrawer.module.css';

const SettingsMenu = lazyWithRetry(() => import('./SettingsMenu'));

/** The user's picture as a button, which opens the account menu and the settings of this device. */
export function SettingsDrawer() {
  const { t } = useTranslation();
  const [isOpen, menu] = useMenuState();
  return (
    <>
      <UnstyledButton
        aria-label={t('common.user.myAccount')}
        aria-haspopup="dialog"
        className={classes.avatar}
        onClick={menu.open}
      >
        <PersonAvatar />
      </UnstyledButton>
      <Modal.Root opened={isOpen} onClose={menu.close} size="auto" transitionProps={{ transition: 'fade' }}>
        <Modal.Overlay backgroundOpacity={0.65} />
        <Modal.Content
          aria-label={t('common.user.myAccount')}
          classNames={{ inner: classes.inner, content: classes.content }}
        >
          <Boundary waiting={<PageLoader />} onClose={menu.close}>
            <SettingsMenu onClose={menu.close} />
          </Boundary>
        </Modal.Content>
      </Modal.Root>
    </>
  );
}

/** On phones, the open menu has its own history entry, so that the back button closes it. */
function useMenuState() {
  const isPhone = useScreenUpTo('uprightTablet');
  const [isShown, shown] = useDisclosure();
  const navigate = useNavigate();
  const location = useLocation();
  const state = location.state as { brimvaleProfileMenu?: boolean } | null;
  if (!isPhone) return [isShown, shown] as const;
  const isOpen = state?.brimvaleProfileMenu === true;
  return [
    isOpen,
    {
      open: () => navigate(location, { state: { ...state, brimvaleProfileMenu: true } }),
      close: () => isOpen && navigate(-1),
    },
  ] as const;
}
