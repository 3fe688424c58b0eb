import IconEye from '@tabler/icons-react/icons/IconEye';
import IconPencil from '@tabler/icons-react/icons/IconPencil';
import { Link } from 'react-router';
import { PhoneActions } from '../../../../common/office/PhoneActions';
import type { ListColumn } from '../../../../common/office/table/list';
import { formatContactDate } from '../../../../common/office/values/dates';
import type { Contact } from '../../../api/sales/contacts';
import { i18n } from '../../../frame/i18n';
import type { TextKey } from '../../../frame/textKey';
import { FROM_LIST } from '../../../shared/BackLink';
import { EmptyCell } from '../../../shared/cells/CellBadge';
import { ContactNameLabel } from '../../../shared/cells/ContactNameLabel';
import cells from '../../../shared/cells/cells.module.css';
import classes from './contactCells.module.css';
import { StageCell } from './StageCell';

const column = (
  key: string,
  label: TextKey,
  width: number,
  cell: NonNullable<ListColumn<Contact>['cell']>,
  more: Partial<ListColumn<Contact>> = {},
): ListColumn<Contact> => ({ key, label: () => i18n.t(label), width, cell, ...more });

export const CONTACT_COLUMNS: readonly ListColumn<Contact>[] = [
  column('serial', 'contacts.columnSerial', 65, (_contact, _place, index) => index + 1),
  column('id', 'contacts.columnId', 70, ({ id }) => id),
  column('name', 'contacts.fullName', 200, (contact) => <Name contact={contact} />, {
    sort: 'full_name',
    stays: 'start',
    phone: [1, 'start'],
  }),
  column(
    'phone',
    'contacts.phone',
    140,
    ({ primary_phone }) => <PhoneActions phone={primary_phone} size="sm" showCopy={false} />,
    { phone: [2, 'start'], holdsControls: true },
  ),
  column(
    'orders',
    'contacts.columnOrders',
    122,
    ({ delivered_order_count: count }) => count ?? <EmptyCell />,
    {
      end: true,
    },
  ),
  column('email', 'contacts.columnEmail', 180, ({ primary_email }) => <Typed text={primary_email} />),
  column('division', 'contacts.division', 110, ({ division }) => <Typed text={division} />),
  column('district', 'contacts.district', 110, ({ district }) => <Typed text={district} />, {
    phone: [2, 'end'],
  }),
  column('thana', 'contacts.thana', 110, ({ thana }) => <Typed text={thana} />),
  column('area', 'contacts.area', 110, ({ area }) => <Typed text={area} />),
  column('address', 'contacts.address', 180, ({ address }) => <Typed text={address} />),
  column('tags', 'contacts.columnTags', 120, ({ tags }) => <Typed text={tags.join(', ')} />),
  column('customer_type', 'contacts.customerType', 110, ({ customer_type }) => customer_type),
  column('sub_status', 'contacts.subStatus', 150, (contact) => <StageCell contact={contact} />, {
    phone: [3, 'start'],
    holdsControls: true,
  }),
  column('created_at', 'contacts.columnCreatedAt', 110, ({ created_at }) => <Day time={created_at} />, {
    sort: 'created_at',
    phone: [3, 'end'],
  }),
  column('updated_at', 'contacts.columnUpdatedAt', 110, ({ updated_at }) => <Day time={updated_at} />),
  column('action', 'contacts.columnAction', 100, (contact) => <Actions contact={contact} />, {
    stays: 'end',
    holdsControls: true,
  }),
];

const Name = ({ contact: { id, full_name, customer_type, sub_status } }: { contact: Contact }) => (
  <Link to={`/contacts/${id}`} state={FROM_LIST} className={classes.name}>
    <ContactNameLabel name={full_name} customerType={customer_type} subStatus={sub_status} titled />
  </Link>
);

/** User input, truncated to one line. */
const Typed = ({ text }: { text: string | null | undefined }) =>
  text ? (
    <span dir="auto" className={`${cells.line} ${cells.typed}`} title={text}>
      {text}
    </span>
  ) : (
    <EmptyCell />
  );

const Day = ({ time }: { time: string }) => <bdi className="crm-numbers">{formatContactDate(time)}</bdi>;

function Actions({ contact: { id } }: { contact: Contact }) {
  const view = i18n.t('common.view');
  const edit = i18n.t('common.edit');
  return (
    <span className={classes.actions}>
      <Link to={`/contacts/${id}`} state={FROM_LIST} title={view} aria-label={view}>
        <IconEye size={18} stroke={1.6} />
      </Link>
      <Link to={`/contacts/${id}/edit`} state={FROM_LIST} title={edit} aria-label={edit}>
        <IconPencil size={18} stroke={1.6} />
      </Link>
    </span>
  );
}
