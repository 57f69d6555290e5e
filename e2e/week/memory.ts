import type { Page } from '@playwright/test';

const megabytes = (bytes: number) => `${(bytes / 1e6).toFixed(1)} MB`;

/**
 * What the page still holds when the garbage is gone. The browser's own heap is told, but is no measure
 * of the app: it holds every shape of the sandbox's drawn portraits, and so grows with each new match.
 * What the app can lose there is counted instead: listeners, and nodes that have left the page.
 */
export async function measureMemory(page: Page) {
  const browser = await page.context().newCDPSession(page);
  // A node is freed only by the collection after that of its script's object.
  for (let round = 0; round < 3; round++) await browser.send('HeapProfiler.collectGarbage');
  const { usedSize: heap, embedderHeapUsedSize } = await browser.send('Runtime.getHeapUsage');
  const { jsEventListeners: listeners } = await browser.send('Memory.getDOMCounters');
  const { detachedNodes } = await browser.send('DOM.getDetachedDomNodes');
  await browser.detach();
  const detached = detachedNodes.reduce((sum, tree) => sum + tree.retainedNodeIds.length, 0);
  const text = [
    `${megabytes(heap)} of scripts`,
    `${megabytes(embedderHeapUsedSize)} of the browser`,
    `${listeners} listeners`,
    `${detached} detached nodes`,
  ].join(', ');
  return { heap, listeners, detached, text };
}
