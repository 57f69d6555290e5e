export interface CropRectangle {
  originX: number;
  originY: number;
  width: number;
  height: number;
}

/** A resize names one side; the other follows in proportion. */
export type ImageAction =
  { crop: CropRectangle } | { resize: { width: number } } | { resize: { height: number } };

export interface ManipulatedImage {
  uri: string;
  width: number;
  height: number;
}

export interface ImageManipulator {
  /** Applies the actions in order and writes the result as a new JPEG file. */
  toJpeg(
    uri: string,
    actions: readonly ImageAction[],
    compression: number,
  ): Promise<ManipulatedImage>;
}
