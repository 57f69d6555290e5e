export interface PickOptions {
  /** Width part and height part. */
  aspect?: [number, number];
  /** 0 to 1. */
  quality?: number;
}

export type CameraType = 'front' | 'back';

export interface PickedPhoto {
  uri: string;
  width: number;
  height: number;
}

export interface ImagePicker {
  /** Null when the user cancelled. */
  pickFromLibrary(options: PickOptions): Promise<PickedPhoto | null>;
  /** Whether the user lets the app use the camera. */
  requestCameraPermission(): Promise<boolean>;
  /** Null when the user cancelled. */
  takePhoto(camera: CameraType, options: PickOptions): Promise<PickedPhoto | null>;
}
