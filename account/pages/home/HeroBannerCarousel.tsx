import { UnstyledButton } from '@mantine/core';
import IconChevronLeft from '@tabler/icons-react/icons/IconChevronLeft';
import IconChevronRight from '@tabler/icons-react/icons/IconChevronRight';
import { useEffect, useState } from 'react';
import { externalHref } from '../../../common/addresses/links';
import { lastBanners, listBanners } from '../../api/banners';
import { absoluteAssetUrl } from '../../frame/client';
import { useLoaded } from '../../shared/useLoaded';
import classes from './HeroBannerCarousel.module.css';

/** Renders nothing if there are no banners or they can't be loaded. */
export function HeroBannerCarousel() {
  const [before] = useState(lastBanners.read);
  const { data, isLoading } = useLoaded(listBanners);
  const { items = [], settings } = data ?? (isLoading ? before : undefined) ?? {};
  const [step, setStep] = useState(0);
  const [hovered, setHovered] = useState(false);
  const several = items.length > 1;

  const runs = several && settings?.autoplay === true && !hovered;
  const seconds = Math.max(2, settings?.interval_seconds ?? 5);
  useEffect(() => {
    if (!runs) return;
    const timer = setInterval(() => setStep((now) => now + 1), seconds * 1000);
    return () => clearInterval(timer);
  }, [runs, seconds]);

  if (items.length === 0) return null;
  const current = step % items.length;
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the pointer only holds the pictures still
    <div
      className={classes.frame}
      onMouseEnter={() => setHovered(true)}
      onMouseLeave={() => setHovered(false)}
    >
      <div className={classes.strip} style={{ transform: `translateX(${current * -100}%)` }}>
        {items.map(({ id, image_url, link_url }, index) => {
          const href = externalHref(link_url && absoluteAssetUrl(link_url));
          const picture = <img src={absoluteAssetUrl(image_url)} alt="" className={classes.picture} />;
          return (
            <div key={id} className={classes.slide} inert={index !== current}>
              {href ? (
                <a href={href} aria-label={`Banner ${index + 1}`}>
                  {picture}
                </a>
              ) : (
                picture
              )}
            </div>
          );
        })}
      </div>
      {several && (
        <>
          <UnstyledButton
            className={classes.arrow}
            aria-label="Previous banner"
            onClick={() => setStep(current + items.length - 1)}
          >
            <IconChevronLeft size={18} stroke={1.6} />
          </UnstyledButton>
          <UnstyledButton
            className={classes.arrow}
            data-next
            aria-label="Next banner"
            onClick={() => setStep(current + 1)}
          >
            <IconChevronRight size={18} stroke={1.6} />
          </UnstyledButton>
          <div className={classes.dots}>
            {items.map(({ id }, index) => (
              <UnstyledButton
                key={id}
                className={classes.dot}
                aria-label={`Go to banner ${index + 1}`}
                aria-current={index === current}
                onClick={() => setStep(index)}
              />
            ))}
          </div>
        </>
      )}
    </div>
  );
}
