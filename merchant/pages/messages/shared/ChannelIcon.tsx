import { Tooltip } from '@mantine/core';
import IconBrandFacebook from '@tabler/icons-react/icons/IconBrandFacebook';
import IconBrandInstagram from '@tabler/icons-react/icons/IconBrandInstagram';
import IconBrandMessenger from '@tabler/icons-react/icons/IconBrandMessenger';
import IconBrandWhatsapp from '@tabler/icons-react/icons/IconBrandWhatsapp';
import IconMail from '@tabler/icons-react/icons/IconMail';
import IconMessage from '@tabler/icons-react/icons/IconMessage';
import IconMessageCircle from '@tabler/icons-react/icons/IconMessageCircle';
import IconUserCircle from '@tabler/icons-react/icons/IconUserCircle';
import classes from './ChannelIcon.module.css';

interface ChannelStyle {
  Icon: typeof IconMessage;
  color: string;
  background?: string;
}

const CHANNEL_STYLES: Readonly<Record<string, ChannelStyle>> = {
  fb_messenger: { Icon: IconBrandMessenger, color: '#0084ff' },
  fb_comment: { Icon: IconMessageCircle, color: '#1877f2' },
  facebook: { Icon: IconBrandFacebook, color: '#1877f2' },
  whatsapp: { Icon: IconBrandWhatsapp, color: '#25d366' },
  instagram: {
    Icon: IconBrandInstagram,
    color: '#e4405f',
    background: 'linear-gradient(45deg, #f9a03f, #e4405f 55%, #833ab4)',
  },
  customer_portal: { Icon: IconUserCircle, color: '#0f9d8a' },
  email: { Icon: IconMail, color: '#64748b' },
};
const OTHER_CHANNEL: ChannelStyle = { Icon: IconMessage, color: '#94a3b8' };

interface ChannelIconProps {
  channel: string;
  /** The channel's name, for the tooltip and screen readers. */
  label: string;
  size?: number;
  /** A white outline, for the corner of an avatar. */
  ring?: boolean;
  /** The icon alone, in the channel's colour. */
  bare?: boolean;
}

export function ChannelIcon({ channel, label, size = 18, ring = false, bare = false }: ChannelIconProps) {
  const { Icon, color, background = color } = CHANNEL_STYLES[channel] ?? OTHER_CHANNEL;
  return (
    <Tooltip label={label} withArrow>
      <span
        role="img"
        aria-label={label}
        className={classes.channel}
        data-ring={ring || undefined}
        style={{
          width: size,
          height: size,
          color: bare ? color : '#fff',
          background: bare ? 'none' : background,
        }}
      >
        <Icon size={bare ? size : Math.round(size * 0.62)} stroke={bare ? 1.6 : 2} />
      </span>
    </Tooltip>
  );
}
