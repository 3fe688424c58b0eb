import IconCrown from '@tabler/icons-react/icons/IconCrown';
import { useTranslation } from 'react-i18next';
import { ContactSegmentBadge, type SubStatusSummary } from './ContactSegmentBadge';
import classes from './contact.module.css';

interface ContactNameLabelProps {
  name: string;
  customerType: string | null | undefined;
  subStatus?: SubStatusSummary | null | undefined;
  /** Repeats the name in a tooltip, as it may be cut off. */
  titled?: boolean;
}

/** A contact's name, marked when the contact is a VIP or belongs to a segment. */
export function ContactNameLabel({ name, customerType, subStatus, titled = false }: ContactNameLabelProps) {
  return (
    <span className={classes.label}>
      {customerType === 'vip' ? (
        <VipName name={name} titled={titled} />
      ) : (
        <bdi className={classes.name} title={titled ? name : undefined}>
          {name}
        </bdi>
      )}
      <ContactSegmentBadge subStatus={subStatus} />
    </span>
  );
}

function VipName({ name, titled }: { name: string; titled: boolean }) {
  const { t } = useTranslation();
  const vip = t('contacts.vipCustomer');
  return (
    <span className={`${classes.name} ${classes.vip}`} title={titled ? `${name} — ${vip}` : vip}>
      <IconCrown size={14} stroke={1.6} />
      <bdi>{name}</bdi>
    </span>
  );
}
