import { Camera as CameraAccess, type BarcodeType, CameraView, useCameraPermissions } from 'expo-camera';
import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import { Platform, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { prepareBarcodeReader } from '@/platform/barcodeReader';
import { onForegroundChange } from '@/platform/foreground';
import { smallEnough, withoutFile } from '@/platform/photos';

export type TakenPhoto = { uri: string; base64: string };

export type CameraHandle = {
  /** Takes a JPEG picture, with a quality from 0 to 1. Works after `onReady`. */
  takePhoto(quality: number): Promise<TakenPhoto | null>;
};

type CameraProps = {
  ref?: Ref<CameraHandle>;
  facing?: 'back' | 'front';
  torch?: boolean;
  /** Called when the camera works, and again after each change of `facing`. */
  onReady?: () => void;
  onFailure?: () => void;
  style?: StyleProp<ViewStyle>;
};

/** Shows what the camera sees. Draw it only while it is needed, because it keeps the camera busy. */
export function Camera({ ref, facing = 'back', torch = false, onReady, onFailure, style }: CameraProps) {
  const view = useRef<CameraView>(null);
  useImperativeHandle(ref, () => ({ takePhoto: (quality) => takePhoto(view.current, quality) }), []);
  return (
    <View style={[styles.frame, style]}>
      <CameraView
        key={ONE_ELEMENT_EACH ? facing : undefined}
        ref={view}
        facing={facing}
        enableTorch={torch}
        onCameraReady={onReady}
        onMountError={onFailure}
        style={StyleSheet.absoluteFill}
      />
    </View>
  );
}

// A computer with a single camera reports that it is ready only to a new
// element. On a phone, the old element would end the camera of the new one.
const ONE_ELEMENT_EACH = Platform.OS === 'web';

async function takePhoto(view: CameraView | null, quality: number): Promise<TakenPhoto | null> {
  const photo = await view?.takePictureAsync({ quality, base64: true, imageType: 'jpg' });
  if (!photo?.base64) return null;
  // in a browser, the bytes come with "data:image/jpeg;base64," before them
  const base64 = await smallEnough(photo.uri, photo.base64.replace(/^data:.*?,/, ''));
  return { uri: withoutFile(photo.uri, base64), base64 };
}

type BarcodeCameraProps = {
  types: BarcodeType[];
  /** Called once, with the text of the first barcode. */
  onRead: (text: string) => void;
  onFailure?: () => void;
  style?: StyleProp<ViewStyle>;
};

/** Shows what the camera sees until it has read a barcode. A parcel has several, so it ignores all later ones. */
export function BarcodeCamera({ types, onRead, onFailure, style }: BarcodeCameraProps) {
  const hasRead = useRef(false);
  useEffect(prepareBarcodeReader, []);
  return (
    <View style={[styles.frame, style]}>
      <CameraView
        barcodeScannerSettings={{ barcodeTypes: types }}
        onBarcodeScanned={({ data }) => {
          if (hasRead.current || !data) return;
          hasRead.current = true;
          onRead(data);
        }}
        onMountError={onFailure}
        style={StyleSheet.absoluteFill}
      />
    </View>
  );
}

export async function allowCamera(): Promise<boolean> {
  return (await CameraAccess.requestCameraPermissionsAsync()).granted;
}

/** The permission to use the camera, for a page that explains it first. */
export function useCameraPermission() {
  const [permission, ask, read] = useCameraPermissions();
  const readAgain = useEffectEvent(() => void read());
  // the customer may come back from the settings
  useEffect(() => onForegroundChange((inFront) => inFront && readAgain()), []);
  return {
    isAllowed: permission?.granted ?? false,
    /** False when Android doesn't ask any more: then only the settings help (`openSettings`). */
    canAsk: permission?.canAskAgain ?? true,
    ask: async () => (await ask()).granted,
  };
}

const styles = StyleSheet.create({ frame: { overflow: 'hidden', backgroundColor: '#000000' } });
