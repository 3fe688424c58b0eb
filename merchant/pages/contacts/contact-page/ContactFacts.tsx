import { Badge, type BadgeProps, Group } from '@mantine/core';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { PhoneActions } from '../../../../common/office/PhoneActions';
import type { Contact } from '../../../api/sales/contacts';
import classes from './ContactCard.module.css';
import { StageFact } from './StageFact';

export function ContactFacts({ contact }: { contact: Contact }) {
  const { t } = useTranslation();
  const { channels = [], customer_type, roles, tags } = contact;
  return (
    <div className={classes.facts}>
      <dl>
        <Fact label={`${t('contacts.phone')}:`}>
          <PhoneActions phone={contact.primary_phone} size="md" />
        </Fact>
        <Fact label={`${t('contacts.email')}:`}>{userText(contact.primary_email)}</Fact>
        <Fact label={`${t('contacts.district')}:`}>{userText(contact.district)}</Fact>
        <Fact label={`${t('contacts.area')}:`}>{userText(contact.area)}</Fact>
        <Fact label={`${t('contacts.address')}:`}>{userText(contact.address)}</Fact>
        <Fact label={`${t('contacts.customerType')}:`}>
          {customer_type === 'vip' ? (
            <b className={classes.vip}>{t('contacts.customerTypeVip')}</b>
          ) : (
            customer_type
          )}
        </Fact>
      </dl>
      <dl>
        <Fact label={`${t('contacts.subStatus')}:`}>
          <StageFact contact={contact} />
        </Fact>
        <Fact label={`${t('contacts.tags')}:`}>
          <Badges texts={tags} color="teal" />
        </Fact>
        <Fact label={t('contacts.roles')}>
          <Badges texts={roles.map(({ role }) => role)} color="gray" variant="outline" />
        </Fact>
        <Fact label={t('contacts.channels')}>
          {channels.length === 0 && '—'}
          {channels.map(({ id, channel, channel_uid, verified }) => (
            <div key={id}>
              <bdi>
                {channel}: {channel_uid}
              </bdi>
              {verified && ' ✓'}
            </div>
          ))}
        </Fact>
      </dl>
    </div>
  );
}

const Fact = ({ label, children }: { label: string; children: ReactNode }) => (
  <>
    <dt>
      <bdi>{label}</bdi>
    </dt>
    <dd>{children}</dd>
  </>
);

/** User input keeps its own text direction. */
const userText = (text: string | null | undefined) => (text ? <bdi>{text}</bdi> : '—');

function Badges({ texts, ...badge }: BadgeProps & { texts: readonly string[] }) {
  if (texts.length === 0) return '—';
  return (
    <Group gap={4}>
      {texts.map((text) => (
        <Badge key={text} {...badge}>
          <bdi>{text}</bdi>
        </Badge>
      ))}
    </Group>
  );
}
