/*
 * Draws the bubbles, choice cards and memories as functions of the time t. Each works out its size
 * and timing, lets `placed` move the origin to its centre, and then draws a pane and icons around
 * (0, 0). The icon table is fetched while the module loads, so importers run only once it is
 * there.
 */
import { alpha, clamp, CREAM, MAGENTA, NIGHT, placed, pop, ramp, TURN } from './stage.js';

/* What stands in front of the people: chat bubbles, choices and memories. No words, so that every
   language can watch. Icons come from the app's icon font. */

const GLYPHS = await fetch(
  '/node_modules/@expo/vector-icons/build/vendor/react-native-vector-icons/glyphmaps/Ionicons.json',
).then((reply) => reply.json());

const brandInk = (ctx, size) => {
  const ink = ctx.createLinearGradient(-size, -size, size, size);
  ink.addColorStop(0, '#d128ee');
  ink.addColorStop(1, '#6a4dff');
  return ink;
};

/**
 * Needs a font loaded under the name Icons, and a name from the table: an unknown one makes
 * fromCodePoint throw.
 */
function icon(ctx, name, size, color) {
  ctx.font = `${size}px Icons`;
  ctx.textAlign = 'center';
  ctx.textBaseline = 'middle';
  ctx.fillStyle = color;
  ctx.fillText(String.fromCodePoint(GLYPHS[name]), 0, size * 0.04);
}

function pane(ctx, width, height, radius, isLit) {
  // The shadow belongs to the fill alone. Restoring drops it but keeps the current path, so the
  // stroke below follows the same outline without a shadow.
  ctx.save();
  ctx.shadowColor = isLit ? alpha(MAGENTA, 0.7) : alpha(NIGHT, 0.45);
  ctx.shadowBlur = isLit ? 46 : 24;
  ctx.shadowOffsetY = 8;
  ctx.beginPath();
  ctx.roundRect(-width / 2, -height / 2, width, height, radius);
  ctx.fillStyle = isLit ? brandInk(ctx, width / 2) : '#3b1a6cdd';
  ctx.fill();
  ctx.restore();
  ctx.lineWidth = 1.5;
  ctx.strokeStyle = alpha('#ffffff', isLit ? 0.4 : 0.22);
  ctx.stroke();
}

/** `lines` are the lengths of its lines of text; without any, someone is typing. */
export function bubble(
  ctx,
  t,
  { x, y, at, until = Infinity, isMine = false, lines = [], heartAt },
) {
  if (t < at || t > until) return;
  // The longest line plus 24 on either side; height grows by 28 a line. Lines of 230 and 150 give
  // 278 by 86.
  const width = lines.length > 0 ? Math.max(...lines) + 48 : 104;
  const height = lines.length > 0 ? lines.length * 28 + 30 : 58;
  // `x` is the outer edge: the right one for my bubbles, the left one for the others. It is turned
  // into the centre here, as the bubble grows from its middle.
  const anchor = isMine ? x - width / 2 : x + width / 2;
  placed(
    ctx,
    { x: anchor, y, scale: 0.6 + 0.4 * pop(t, at, at + 0.35), opacity: ramp(t, at, at + 0.2) },
    () => {
      pane(ctx, width, height, 26, isMine);
      ctx.fillStyle = alpha('#ffffff', 0.85);
      lines.forEach((length, i) => {
        ctx.beginPath();
        ctx.roundRect(24 - width / 2, 22 - height / 2 + i * 28, length, 13, 7);
        ctx.fill();
      });
      for (let dot = 0; lines.length === 0 && dot < 3; dot += 1) {
        // Each dot lags 0.9 radians behind the one before. The lower half of the wave is cut to 0,
        // so a dot rests between its hops.
        const lift = Math.max(0, Math.sin(TURN * 1.4 * (t - at) - dot * 0.9));
        ctx.globalAlpha = 0.5 + 0.5 * lift;
        ctx.beginPath();
        ctx.arc((dot - 1) * 21, -7 * lift, 6.5, 0, TURN);
        ctx.fill();
      }
      // The badge sits on the lower right corner. Without a time for the heart, none is drawn.
      if (heartAt && t > heartAt) {
        const beat = pop(t, heartAt, heartAt + 0.4);
        placed(ctx, { x: width / 2 - 12, y: height / 2, scale: beat }, () => {
          ctx.beginPath();
          ctx.arc(0, 0, 23, 0, TURN);
          ctx.fillStyle = '#fff';
          ctx.fill();
          icon(ctx, 'heart', 27, '#f0307e');
        });
      }
    },
  );
}

/** A card to choose. The chosen one lights up at `decided`, the other one leaves. */
export function choice(ctx, t, { x, y, name, at, decided, isChosen }) {
  const after = ramp(t, decided, decided + 0.45);
  // The chosen card stays longer: decided at 1.6, the other is gone by 2.05, while this one fades
  // from 2.4 to 2.9.
  const leaving = isChosen ? ramp(t, decided + 0.8, decided + 1.3) : after;
  placed(
    ctx,
    {
      x,
      y: y + 60 * (1 - pop(t, at, at + 0.5)),
      scale: 1 + (isChosen ? 0.12 : -0.12) * after,
      opacity: ramp(t, at, at + 0.3) * (1 - leaving),
    },
    () => {
      pane(ctx, 178, 200, 34, isChosen && t > decided);
      icon(ctx, name, 84, '#fff');
      // A ring that starts 0.1 seconds before the decision and grows from radius 20 to 140,
      // getting thinner and fading to nothing.
      const ripple = clamp((t - decided + 0.1) / 0.6);
      if (!isChosen || ripple === 0) return;
      ctx.beginPath();
      ctx.arc(0, 0, 20 + 120 * ripple, 0, TURN);
      ctx.lineWidth = 6 * (1 - ripple);
      ctx.strokeStyle = alpha('#ffffff', 0.8 * (1 - ripple));
      ctx.stroke();
    },
  );
}

/** A small thing somebody once said, and the thread that leads to it. */
export function memory(ctx, t, { x, y, name, at, from, isHeart = false }) {
  // The thread grows in the 0.35 seconds before `at`; the thing itself appears when it arrives.
  const reach = ramp(t, at - 0.35, at);
  if (reach === 0) return;
  // Using x as an offset keeps the memories from bobbing in step.
  const float = isHeart ? 0 : 5 * Math.sin(TURN * 0.4 * (t - at) + x);
  // A generous guess at the length of the curve. One dash of the reached length, then a gap as
  // long as the whole, shows only the beginning of the thread; too short a guess would let a
  // second dash appear.
  const length = 1.3 * Math.hypot(x - from.x, y - from.y);
  ctx.save();
  ctx.beginPath();
  ctx.moveTo(from.x, from.y);
  ctx.quadraticCurveTo(x, (from.y + y) / 2, x, y + float);
  ctx.setLineDash([length * reach, length]);
  ctx.lineWidth = 2;
  ctx.strokeStyle = alpha(CREAM, 0.6);
  ctx.stroke();
  ctx.restore();
  if (t < at) return;
  placed(ctx, { x, y: y + float, scale: pop(t, at, at + 0.4) }, () => {
    pane(ctx, 92, 92, 46, isHeart);
    icon(ctx, name, 44, '#fff');
  });
}
