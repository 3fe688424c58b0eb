import IconBrandAndroid from '@tabler/icons-react/icons/IconBrandAndroid';
import IconBrandApple from '@tabler/icons-react/icons/IconBrandApple';
import IconDeviceMobile from '@tabler/icons-react/icons/IconDeviceMobile';
import {
  ANDROID_APP_LINK,
  CONSUMER_PORTAL_ORIGIN,
  detectMobilePlatform,
  IOS_APP_LINK,
} from '../../api/stock/publicPages';
import { getTexts } from '../../shared/public/texts';
import classes from './track.module.css';

export function DownloadAppBanner() {
  const { downloadBanner: texts } = getTexts().publicTracking;
  const platform = detectMobilePlatform();
  return (
    <section className={classes.card}>
      <div className={classes.app}>
        <IconDeviceMobile size={28} stroke={1.6} aria-hidden />
        <div>
          <strong>{texts.title}</strong>
          <p className={classes.muted}>{texts.subtitle}</p>
        </div>
      </div>
      <div className={classes.links}>
        {platform !== 'ios' && (
          <a href={ANDROID_APP_LINK}>
            <IconBrandAndroid size={18} stroke={1.6} aria-hidden />
            {texts.android}
          </a>
        )}
        {platform !== 'android' && (
          <>
            <a href={IOS_APP_LINK}>
              <IconBrandApple size={18} stroke={1.6} aria-hidden />
              {texts.iosIpa}
            </a>
            <a href={CONSUMER_PORTAL_ORIGIN} target="_blank" rel="noopener noreferrer">
              {texts.iosPwa}
            </a>
          </>
        )}
      </div>
    </section>
  );
}
