import IconFile from '@tabler/icons-react/icons/IconFile';
import IconMapPin from '@tabler/icons-react/icons/IconMapPin';
import IconPhoto from '@tabler/icons-react/icons/IconPhoto';
import { useTranslation } from 'react-i18next';
import { type ParsedAttachment, parseMessageAttachments } from './attachments';
import classes from './MessageAttachments.module.css';

const ICONS = { location: IconMapPin, image: IconPhoto, file: IconFile };

export function MessageAttachments({ raw }: { raw: readonly unknown[] | null | undefined }) {
  const attachments = parseMessageAttachments(raw);
  if (attachments.length === 0) return null;
  return (
    <div className={classes.list}>
      {attachments.map((attachment, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the order of a message's attachments never changes
        <AttachmentView key={index} {...attachment} />
      ))}
    </div>
  );
}

function AttachmentView({ kind, label, url }: ParsedAttachment) {
  const { t } = useTranslation();
  const name = label || t('inbox.attachment');
  if (kind === 'image' && url) {
    return (
      <a href={url} target="_blank" rel="noreferrer">
        <img src={url} alt={name} className={classes.picture} />
      </a>
    );
  }
  const Icon = ICONS[kind];
  const content = (
    <>
      <Icon size={16} stroke={1.6} />
      <bdi>{name}</bdi>
    </>
  );
  if (!url) return <span className={classes.chip}>{content}</span>;
  return (
    <a href={url} target="_blank" rel="noreferrer" className={classes.chip}>
      {content}
    </a>
  );
}
