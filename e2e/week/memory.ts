import type { Page } from '@playwright/test';

const megabytes = (bytes: number) => `${(bytes / 1e6).toFixed(1)} MB`;

/**
 * What the page still holds when the garbage is gone. The browser's own heap is told too, but is no
 * measure of the app: it holds every shape of the sandbox's drawn portraits, and so grows with each
 * new match.
 */
export async function measureMemory(page: Page) {
  const browser = await page.context().newCDPSession(page);
  // A node is freed only by the collection after that of its script's object.
  for (let round = 0; round < 3; round++) await browser.send('HeapProfiler.collectGarbage');
  const { usedSize: heap, embedderHeapUsedSize } = await browser.send('Runtime.getHeapUsage');
  const { jsEventListeners: listeners } = await browser.send('Memory.getDOMCounters');
  await browser.detach();
  const text = `${megabytes(heap)} of scripts, ${megabytes(embedderHeapUsedSize)} of the browser, ${listeners} listeners`;
  return { heap, listeners, text };
}
