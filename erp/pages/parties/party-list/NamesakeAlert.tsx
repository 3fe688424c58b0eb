import { Alert, Anchor, Checkbox, Stack } from '@mantine/core';
import IconAlertTriangle from '@tabler/icons-react/icons/IconAlertTriangle';
import { Link } from 'react-router';
import type { Party } from '../../../api/parties';
import { useTranslation } from '../../../frame/useTranslation';
import { partyRoleLabel } from '../shared/partyRoles';

/** Maximum number of parties that are listed. */
const MAX_LISTED = 5;

interface NamesakeAlertProps {
  parties: readonly Party[];
  isAgreed: boolean;
  onAgree(agrees: boolean): void;
}

export function NamesakeAlert({ parties, isAgreed, onAgree }: NamesakeAlertProps) {
  const { t } = useTranslation();
  return (
    <Alert
      color="orange"
      icon={<IconAlertTriangle size={20} stroke={1.6} />}
      title={t('party.form.duplicateTitle')}
    >
      <Stack gap="xs">
        {t('party.form.duplicateDescription')}
        <div>
          {parties.slice(0, MAX_LISTED).map(({ id, name, roles }) => (
            <div key={id}>
              <Anchor component={Link} to={`/parties/${id}`} inherit fw={600}>
                <bdi>{name}</bdi>
              </Anchor>
              {` · #${id}`}
              {roles.length > 0 && ` · ${roles.map(partyRoleLabel).join(', ')}`}
            </div>
          ))}
        </div>
        <Checkbox
          label={t('party.form.duplicateAcknowledge')}
          checked={isAgreed}
          onChange={(event) => onAgree(event.currentTarget.checked)}
        />
      </Stack>
    </Alert>
  );
}
