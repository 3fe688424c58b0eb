import { useEffect, useRef } from 'react';
import classes from './DistrictMap.module.css';
import { BD_DISTRICT_MAP_SVG } from './districtMap';

export interface DistrictMapSvgProps {
  colors: readonly { district: string; color: string }[];
  /** The district to outline. */
  highlighted: string | null;
  onEnter: (district: string) => void;
  onLeave: () => void;
}

/** A constant object, so that re-renders don't insert the SVG again. */
const MARKUP = { __html: BD_DISTRICT_MAP_SVG };

/** Only paths are districts: some groups have the same id as one. */
const findShape = (target: EventTarget) => (target as Element).closest<SVGPathElement>('path[id]');

/** Map of Bangladesh with coloured districts. Those without a given colour keep the SVG's own. */
export default function DistrictMapSvg({ colors, highlighted, onEnter, onLeave }: DistrictMapSvgProps) {
  const box = useRef<HTMLDivElement>(null);

  useEffect(() => {
    const byName = new Map(colors.map(({ district, color }) => [district, color]));
    for (const path of box.current?.querySelectorAll<SVGPathElement>('path[id]') ?? []) {
      path.dataset.own ??= path.getAttribute('fill') ?? '';
      path.setAttribute('fill', byName.get(path.id) ?? path.dataset.own);
      path.toggleAttribute('data-known', byName.has(path.id));
    }
  }, [colors]);

  useEffect(() => {
    const shape =
      highlighted && box.current?.querySelector<SVGPathElement>(`path[id="${CSS.escape(highlighted)}"]`);
    if (!shape) return;
    // Outlines a copy on top: moving the shape itself would interrupt hovering.
    const outline = shape.cloneNode() as SVGPathElement;
    outline.removeAttribute('id');
    outline.setAttribute('class', classes.outline ?? '');
    shape.ownerSVGElement?.append(outline);
    return () => outline.remove();
  }, [highlighted]);

  return (
    <div
      ref={box}
      className={classes.map}
      onPointerOver={({ target }) => {
        const shape = findShape(target);
        if (shape) onEnter(shape.id);
        else onLeave();
      }}
      // Touch fires pointerleave as soon as the finger is lifted, but the figures are read after that.
      onPointerLeave={({ pointerType }) => pointerType !== 'touch' && onLeave()}
      // biome-ignore lint/security/noDangerouslySetInnerHtml: a static SVG without user data
      dangerouslySetInnerHTML={MARKUP}
    />
  );
}
