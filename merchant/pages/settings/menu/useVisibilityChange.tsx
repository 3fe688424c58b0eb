import { Button, Text } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import { useQueryClient } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { sendChange } from '../../../../common/office/calls/sendChange';
import { useChange } from '../../../../common/office/calls/useChange';
import { toastFailure } from '../../../../common/office/toasts';
import { menuChanges } from '../../../api/settings/menuSettings';
import type { HrmRole } from '../../../api/staff/roles';
import { expandMenuKeyAliases } from '../../../frame/menuAliases';
import { menuChain } from '../../../frame/menuTree';
import { useAuthStore } from '../../../frame/session';

const { setVisibility } = menuChanges;
type Input = Parameters<typeof setVisibility.run>[0];

/** Hiding any of these entries also closes the page with the switches, which nothing else could open again. */
const MENU_PAGE_KEYS = new Set(menuChain('BUSINESS.menu').flatMap(expandMenuKeyAliases));

/** Shows or hides menu entries. If that closes this page, a notification offers to undo it. */
export function useVisibilityChange(role: HrmRole | null) {
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  const myRole = useAuthStore(({ claims }) => claims?.role);
  const affectsOwnMenu = role === null || role.code === myRole;

  function offerUndo(input: Input) {
    const id = 'menu-closed';
    const undo = () => {
      notifications.hide(id);
      sendChange(queryClient, setVisibility, { ...input, visible: true }).catch((error: unknown) => {
        toastFailure(error);
        offerUndo(input);
      });
    };
    notifications.show({
      id,
      color: 'yellow',
      autoClose: false,
      withCloseButton: false,
      title: t('settings.menuClosedTitle'),
      message: (
        <>
          <Text size="sm">{t('settings.menuClosedBody')}</Text>
          <Button mt="xs" onClick={undo}>
            {t('settings.menuUndo')}
          </Button>
        </>
      ),
    });
  }

  return useChange({
    ...setVisibility,
    async run(input, options) {
      const stored = await setVisibility.run(input, options);
      // Before the permissions are refetched, which unmounts the page.
      if (affectsOwnMenu && !input.visible && input.keys.some((key) => MENU_PAGE_KEYS.has(key)))
        offerUndo(input);
      return stored;
    },
  });
}
