/** For what is covered: a cover keeps out fingers by itself, but neither screen readers nor a browser's Tab key. */
export const outOfReach = (isCovered: boolean) => ({ 'aria-hidden': isCovered, inert: isCovered });
