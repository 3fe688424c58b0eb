import { Alert, Anchor, Button, Group, Text, Title } from '@mantine/core';
import IconArrowLeft from '@tabler/icons-react/icons/IconArrowLeft';
import IconPencil from '@tabler/icons-react/icons/IconPencil';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { PageCard } from '../../../../common/office/PageCard';
import type { Contact } from '../../../api/sales/contacts';
import { ShowIfPermitted } from '../../../frame/Gates';
import { BackLink } from '../../../shared/BackLink';
import { ContactPortalBadge } from '../../../shared/ContactPortalBadge';
import { ContactNameLabel } from '../../../shared/cells/ContactNameLabel';
import { FROM_CONTACT } from '../shared/fromContact';
import classes from './ContactCard.module.css';
import { ContactFacts } from './ContactFacts';
import { MergeButton } from './MergeButton';

export function ContactCard({ contact }: { contact: Contact }) {
  const { t } = useTranslation();
  const { id, full_name, customer_type, active, merged_into } = contact;
  return (
    <PageCard>
      <header className={classes.head} data-page-head>
        <div className={classes.who}>
          <Group gap="xs">
            <Title order={1} className={classes.name}>
              <ContactNameLabel name={full_name} customerType={customer_type} />
            </Title>
            <ContactPortalBadge contactId={id} />
          </Group>
          <Text c="dimmed">
            <bdi>#{id}</bdi> · {t(active === false ? 'contacts.inactive' : 'contacts.active')}
          </Text>
        </div>
        <Group gap="xs">
          <Button
            component={BackLink}
            to="/contacts"
            leftSection={<IconArrowLeft size={16} stroke={1.6} className="crm-arrow" />}
          >
            {t('common.back')}
          </Button>
          <Button
            component={Link}
            to={`/contacts/${id}/edit`}
            state={FROM_CONTACT}
            leftSection={<IconPencil size={16} stroke={1.6} />}
          >
            {t('contacts.edit')}
          </Button>
          <ShowIfPermitted code="action.contact.manage">
            <MergeButton contactId={id} />
          </ShowIfPermitted>
        </Group>
      </header>
      {merged_into && (
        <Alert color="yellow" mt="md">
          <Anchor component={Link} to={`/contacts/${merged_into}`} inherit>
            {t('contacts.mergedInto', { id: merged_into })}
          </Anchor>
        </Alert>
      )}
      <ContactFacts contact={contact} />
    </PageCard>
  );
}
