import { Alert, Badge, Button, Group, Stack, Text, TextInput } from '@mantine/core';
import IconSearch from '@tabler/icons-react/icons/IconSearch';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { isBdMobile } from '../../../../../common/office/values/phones';
import { customerIntelligenceQuery, riskBandColor } from '../../../../api/orders/customerIntelligence';
import { changePhone } from '../draft/orderDraft';
import { useOrderDraft, useOrderDraftStore } from '../draft/useOrderDraft';
import { useCustomerSearch } from './useCustomerSearch';

/** The customer's phone number, and the contact that was found by it. */
export function PhoneField() {
  const { t } = useTranslation();
  const store = useOrderDraftStore();
  const phone = useOrderDraft((draft) => draft.phone);
  const search = useCustomerSearch();
  return (
    <Stack gap="xs">
      <Group gap="xs" align="flex-end" wrap="nowrap">
        <TextInput
          required
          flex={1}
          type="tel"
          data-field="phone"
          autoComplete="off"
          label={t('orders.searchContactPhone')}
          value={phone}
          onChange={({ currentTarget: { value } }) => store.setState((draft) => changePhone(draft, value))}
          onKeyDown={(event) => event.key === 'Enter' && search()}
        />
        <Button leftSection={<IconSearch size={16} stroke={1.6} />} onClick={search}>
          {t('orders.findContact')}
        </Button>
      </Group>
      <RiskBadge />
      <FoundCustomer />
    </Stack>
  );
}

/** Repeats the risk from the card above, which is often scrolled out of view. */
function RiskBadge() {
  const { t } = useTranslation();
  const phone = useOrderDraft((draft) => draft.phone.trim());
  const { data } = useQuery({ ...customerIntelligenceQuery(phone), enabled: isBdMobile(phone) });
  const band = data?.signals?.band;
  if (band !== 'elevated' && band !== 'high') return null;
  return (
    <Badge variant="filled" color={riskBandColor(band)} style={{ alignSelf: 'start' }}>
      {t(`customerIntelligence.signals.band.${band}`)}
    </Badge>
  );
}

function FoundCustomer() {
  const { t } = useTranslation();
  const contact = useOrderDraft((draft) => draft.contact);
  const notice = useOrderDraft((draft) => draft.notice);
  if (contact) {
    return (
      <Group gap="xs" role="status">
        <Badge color="teal">{t('orders.existingCustomer')}</Badge>
        <Text size="sm">
          {t('orders.selectedContact')}:{' '}
          <Text span inherit fw={600}>
            <bdi>{contact.full_name}</bdi>
          </Text>
        </Text>
      </Group>
    );
  }
  return notice && <Alert color="yellow">{notice}</Alert>;
}
