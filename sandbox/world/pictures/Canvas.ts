import type { Curve, Point } from './curves';
import { lerp, pathData, pointsOf, rounded, stroke } from './curves';

export const WIDTH = 900;
export const HEIGHT = 1200;

export type Box = [x: number, y: number, width: number, height: number];
export type Warp = (point: Point) => Point;

/** A colour of a gradient, with its opacity if it has one. */
type Stop = string | [colour: string, opacity: number];

const opacity = (name: string, value: number) =>
  value < 1 ? ` ${name}-opacity="${value.toFixed(2)}"` : '';

/**
 * Writes SVG that Android's image view can show too. That has no filters and no blend modes, and
 * makes a layer for each mask and `opacity`: so all that is soft here is a gradient.
 */
export class Canvas {
  private readonly ids = new Map<string, string>();
  private readonly definitions: string[] = [];
  private readonly elements: string[] = [];
  private warp: Warp = (point) => point;
  private state = 0;

  /** Faint strokes and dots finer than `finest` are left out: in a small picture they only cost. */
  constructor(private readonly finest = 0) {}

  /** The same seed brings the same run of chance. */
  seed(seed: string): void {
    this.state = [...seed].reduce((hash, letter) => Math.imul(hash, 31) + letter.charCodeAt(0), 7);
  }

  random(from = 0, to = 1): number {
    this.state = (this.state + 0x9e3779b9) | 0;
    let bits = Math.imul(this.state ^ (this.state >>> 16), 0x21f0aaad);
    bits = Math.imul(bits ^ (bits >>> 15), 0x735a2d97);
    return lerp(from, to, ((bits ^ (bits >>> 15)) >>> 0) / 2 ** 32);
  }

  pick<Item>(items: readonly Item[]): Item {
    return items[Math.floor(this.random(0, items.length))]!;
  }

  scatter(count: number, [x, y, width, height]: Box, draw: (x: number, y: number) => void): void {
    for (let done = 0; done < count; done++) {
      draw(x + this.random(0, width), y + this.random(0, height));
    }
  }

  shape(curve: Curve, paint: string, alpha = 1): void {
    this.path(this.data(curve, true), paint, alpha);
  }

  /** A shape with corners only. */
  polygon(curve: Curve, paint: string, alpha = 1): void {
    this.shape(
      pointsOf(curve).map((point) => ({ ...point, corner: true })),
      paint,
      alpha,
    );
  }

  brush(curve: Curve, paint: string, width: number, alpha = 1, peak = 0.5): void {
    if (this.shows(width, alpha)) {
      this.shape(stroke(curve, width, peak), paint, alpha);
    }
  }

  line(curve: Curve, paint: string, width: number, alpha = 1): void {
    this.trace(this.data(curve, false), paint, width, alpha);
  }

  loop(curve: Curve, paint: string, width: number, alpha = 1): void {
    this.trace(this.data(curve, true), paint, width, alpha);
  }

  ring(x: number, y: number, radius: number, paint: string, width: number, alpha = 1): void {
    const { x: cx, y: cy } = this.warp({ x, y });
    const half = (way: number) => `a${radius} ${radius} 0 0 0 ${2 * way * radius} 0`;
    this.trace(`M${rounded(cx - radius)} ${rounded(cy)}${half(1)}${half(-1)}`, paint, width, alpha);
  }

  rect([x, y, width, height]: Box, paint: string, alpha = 1, radius = 0): void {
    this.add('rect', { x, y, width, height, ...(radius && { rx: radius }) }, paint, alpha);
  }

  oval(x: number, y: number, rx: number, ry: number, paint: string, alpha = 1): void {
    const centre = this.warp({ x, y });
    this.add('ellipse', { cx: centre.x, cy: centre.y, rx, ry }, paint, alpha);
  }

  dot(x: number, y: number, radius: number, paint: string, alpha = 1): void {
    if (this.shows(radius * 2, alpha)) {
      this.oval(x, y, radius, radius, paint, alpha);
    }
  }

  /** An oval that fades out towards its edge. */
  glow(x: number, y: number, rx: number, ry: number, colour: string, alpha = 1): void {
    const falloff = [1, 0.82, 0.45, 0.13, 0].map((share): Stop => [colour, share]);
    this.oval(x, y, rx, ry, this.radial(falloff), alpha);
  }

  /** A paint that runs from the middle of a shape to its edge. */
  radial(stops: Stop[]): string {
    return this.gradient('radialGradient', '', stops);
  }

  /** A paint that runs from one point to another. */
  fade(way: Curve, ...stops: Stop[]): string {
    const ends = pointsOf(way).map(
      ({ x, y }, index) => ` x${index + 1}="${rounded(x)}" y${index + 1}="${rounded(y)}"`,
    );
    return this.gradient(
      'linearGradient',
      ` gradientUnits="userSpaceOnUse"${ends.join('')}`,
      stops,
    );
  }

  within(curve: Curve, draw: () => void): void {
    const clip = this.define('clipPath', '', `<path d="${this.data(curve, true)}"/>`);
    this.group(`clip-path="${clip}"`, draw);
  }

  /** Draws around another origin. */
  at(x: number, y: number, draw: () => void, { scale = 1, angle = 0, flip = false } = {}): void {
    const scales = [flip ? -scale : scale, scale].map((factor) => factor.toFixed(2)).join(' ');
    const move = `translate(${rounded(x)} ${rounded(y)}) rotate(${rounded(angle)})`;
    this.group(`transform="${move} scale(${scales})"`, draw);
  }

  /** Moves every point of what is drawn, before any warp that is in force already. */
  warped(warp: Warp, draw: () => void): void {
    const outer = this.warp;
    this.warp = (point) => outer({ ...point, ...warp(point) });
    draw();
    this.warp = outer;
  }

  /** Draws something on the right, and its mirror image on the left. */
  twice(draw: (side: number) => void): void {
    for (const side of [-1, 1]) {
      this.warped(
        ({ x, y }) => ({ x: x * side, y }),
        () => draw(side),
      );
    }
  }

  /** In a font of the viewer's, so leave it room. The words go into the file as they are. */
  lettering(x: number, y: number, words: string, paint: string, size: number, font: string): void {
    this.elements.push(
      `<text x="${x}" y="${y}" fill="${paint}" font-size="${size}" font-family="${font}" font-weight="bold">${words}</text>`,
    );
  }

  photo([x, y, width, height]: Box, type: string, bytes: Buffer): void {
    this.elements.push(
      `<image x="${x}" y="${y}" width="${width}" height="${height}" preserveAspectRatio="xMidYMid slice" href="data:${type};base64,${bytes.toString('base64')}"/>`,
    );
  }

  toSvg(view: Box, { width = Infinity, height = Infinity } = {}): string {
    const asked = Math.min(width / WIDTH, height / HEIGHT);
    const scale = asked === Infinity ? 1 : asked;
    const tall = Math.round((WIDTH * view[3]) / view[2]);
    const size = `width="${Math.round(WIDTH * scale)}" height="${Math.round(tall * scale)}"`;
    const content = `<defs>${this.definitions.join('')}</defs>${this.elements.join('')}`;
    return `<svg xmlns="http://www.w3.org/2000/svg" ${size} viewBox="${view.map(rounded).join(' ')}" stroke-linecap="round" stroke-linejoin="round">${content}</svg>`;
  }

  private shows(width: number, alpha: number): boolean {
    return width >= this.finest || alpha > 0.8;
  }

  private data(curve: Curve, closed: boolean): string {
    return pathData(pointsOf(curve).map(this.warp), closed);
  }

  private path(data: string, paint: string, alpha: number): void {
    this.elements.push(`<path d="${data}" fill="${paint}"${opacity('fill', alpha)}/>`);
  }

  private trace(data: string, paint: string, width: number, alpha: number): void {
    this.elements.push(
      `<path d="${data}" fill="none" stroke="${paint}" stroke-width="${rounded(width)}"${opacity('stroke', alpha)}/>`,
    );
  }

  private add(tag: string, measures: Record<string, number>, paint: string, alpha: number): void {
    const written = Object.entries(measures).map(([name, value]) => `${name}="${rounded(value)}"`);
    this.elements.push(`<${tag} ${written.join(' ')} fill="${paint}"${opacity('fill', alpha)}/>`);
  }

  private group(attributes: string, draw: () => void): void {
    this.elements.push(`<g ${attributes}>`);
    draw();
    this.elements.push('</g>');
  }

  private gradient(tag: string, attributes: string, stops: Stop[]): string {
    const written = stops.map((stop, index) => {
      const [colour, alpha] = typeof stop === 'string' ? [stop, 1] : stop;
      const offset = (index / (stops.length - 1)).toFixed(2);
      return `<stop offset="${offset}" stop-color="${colour}"${opacity('stop', alpha)}/>`;
    });
    return this.define(tag, attributes, written.join(''));
  }

  private define(tag: string, attributes: string, content: string): string {
    const key = attributes + content;
    let id = this.ids.get(key);
    if (!id) {
      id = `d${this.ids.size}`;
      this.ids.set(key, id);
      this.definitions.push(`<${tag} id="${id}"${attributes}>${content}</${tag}>`);
    }
    return `url(#${id})`;
  }
}
