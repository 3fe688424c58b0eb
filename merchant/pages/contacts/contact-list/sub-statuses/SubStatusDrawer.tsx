import { Anchor, Divider, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { SideDrawer } from '../../../../../common/office/SideDrawer';
import { contactQueries } from '../../../../api/sales/contacts';
import { NewSubStatusForm } from './NewSubStatusForm';
import { SubStatusRow } from './SubStatusRow';

interface SubStatusDrawerProps {
  opened: boolean;
  onClose: () => void;
}

/** The stages that contacts go through. */
export function SubStatusDrawer({ opened, onClose }: SubStatusDrawerProps) {
  const { t } = useTranslation();
  return (
    <SideDrawer opened={opened} onClose={onClose} title={t('contacts.statusSettings')}>
      <SubStatuses />
    </SideDrawer>
  );
}

function SubStatuses() {
  const { t } = useTranslation();
  const query = useQuery(contactQueries.allSubStatuses());
  return (
    <Stack gap="md">
      <NewSubStatusForm usedCodes={query.data?.map(({ code }) => code) ?? []} />
      <Divider />
      <Loaded query={query}>
        {(statuses) => (
          <Stack gap="sm">
            {statuses
              .toSorted((one, other) => one.display_order - other.display_order)
              .map((status) => (
                <SubStatusRow key={status.id} status={status} />
              ))}
          </Stack>
        )}
      </Loaded>
      <Text size="sm" c="dimmed">
        {t('contacts.subStatusTransitionsHint')}{' '}
        <Anchor component={Link} to="/settings/contact-sub-statuses" inherit>
          {t('contacts.subStatusTransitions')}
        </Anchor>
      </Text>
    </Stack>
  );
}
