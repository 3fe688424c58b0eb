import IconBriefcase from '@tabler/icons-react/icons/IconBriefcase';
import IconBuildingStore from '@tabler/icons-react/icons/IconBuildingStore';
import IconShoppingBag from '@tabler/icons-react/icons/IconShoppingBag';
import IconTrophy from '@tabler/icons-react/icons/IconTrophy';
import IconTruckDelivery from '@tabler/icons-react/icons/IconTruckDelivery';
import { useTranslation } from 'react-i18next';
import type { ContactSubStatus } from '../../api/sales/contacts';
import {
  CONTACT_SEGMENT_BADGES,
  type ContactSegment,
  isContactSegment,
} from '../../api/sales/contactVocabulary';
import classes from './contact.module.css';

const ICONS = {
  winners: IconTrophy,
  reseller: IconBuildingStore,
  retailer: IconShoppingBag,
  dealer: IconTruckDelivery,
  corporate: IconBriefcase,
};

export type SubStatusSummary = Pick<ContactSubStatus, 'code' | 'label_bn' | 'color'>;

/** Marks a contact whose stage is one of the known segments; renders nothing for any other stage. */
export function ContactSegmentBadge({ subStatus }: { subStatus: SubStatusSummary | null | undefined }) {
  return subStatus && isContactSegment(subStatus.code) ? (
    <SegmentBadge {...subStatus} segment={subStatus.code} />
  ) : null;
}

function SegmentBadge({ segment, label_bn, color }: SubStatusSummary & { segment: ContactSegment }) {
  const { t } = useTranslation();
  const Icon = ICONS[segment];
  return (
    <span className={classes.segment} style={{ background: color || undefined }} title={label_bn}>
      <Icon size={12} stroke={2} />
      {t(CONTACT_SEGMENT_BADGES[segment], { defaultValue: label_bn })}
    </span>
  );
}
