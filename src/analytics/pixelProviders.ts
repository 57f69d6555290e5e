import type { TrackingProvider } from './types';

/** The pixels belong to the web site. In the app the dispatcher knows them and never calls them. */
abstract class PixelService implements TrackingProvider {
  abstract readonly name: string;
  readonly platforms = ['web'] as const;
  async initialize(): Promise<void> {}
  setUserId(): void {}
  clearUserId(): void {}
}

class MetaPixelService extends PixelService {
  readonly name = 'meta_pixel';
}

class GoogleTagService extends PixelService {
  readonly name = 'google_tag';
}

class TikTokPixelService extends PixelService {
  readonly name = 'tiktok_pixel';
}

export const metaPixelProvider = new MetaPixelService();
export const googleTagProvider = new GoogleTagService();
export const tiktokPixelProvider = new TikTokPixelService();

/** No pixel runs here, so none knows where the user came from. */
export const getAttributionData = (): null => null;
