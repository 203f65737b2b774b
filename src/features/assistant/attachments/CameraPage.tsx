/*
 * Shows a live camera behind its controls and hands the photo to the shared attachments. The
 * camera is mounted only with permission and while the page is in view. The shutter waits for the
 * camera to report that it is ready, and that state is cleared whenever the camera is flipped,
 * fails or goes out of view. Messages go through the notice of the attachments, which is shown
 * above the buttons.
 */
import { StatusBar } from 'expo-status-bar';
import { useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AiIcon, type AiIconName } from '@/features/assistant/AiIcon';
import type { Attachments } from '@/features/assistant/attachments/useAttachments';
import { aiFonts } from '@/features/assistant/tokens';
import { openSettings } from '@/platform/browser';
import { Camera, type CameraHandle, useCameraPermission } from '@/platform/camera';
import { Action } from '@/ui/commerce/controls';
import { useFocused } from '@/ui/hooks/useFocused';
import { Pressable } from '@/ui/Pressable';

/** Takes a photo for the message. */
export function CameraPage({ attachments, onClose }: { attachments: Attachments; onClose(): void }) {
  const { notice, say, isBusy } = attachments;
  const { top, bottom } = useSafeAreaInsets();
  const permission = useCameraPermission();
  // Null while no camera is mounted. The shutter then passes on null instead of a photo.
  const camera = useRef<CameraHandle>(null);
  const [facing, setFacing] = useState<'back' | 'front'>('back');
  // Set by the camera's onReady, and true only for the camera as it is mounted and facing now.
  const [isReady, setReady] = useState(false);
  // isBusy also blocks the shutter, so a second photo can't be started while an attachment is
  // being handled.
  const canTake = isReady && !isBusy;
  const isInView = useFocused();
  // Out of view the camera is unmounted, so the next one has to report ready again. Setting state
  // during render is allowed here because React renders again at once, and the check of isReady
  // keeps that from repeating forever.
  if (isReady && !isInView) setReady(false);
  const allow = async () => {
    try {
      // Once the phone no longer lets the app ask, the settings are the only way left to allow the
      // camera. A failure of either ends in the same message.
      await (permission.canAsk ? permission.ask() : openSettings());
    } catch {
      say('Camera permission could not be requested.');
    }
  };
  // Takes the shutter away as well as showing the message, in case the camera fails after it was
  // ready.
  const fail = () => {
    setReady(false);
    say('The camera could not be started.');
  };
  // The shutter stays disabled from the press until onReady comes again, so no photo is asked for
  // while the camera is changing sides.
  const flip = () => {
    setReady(false);
    setFacing(facing === 'back' ? 'front' : 'back');
  };
  // The shutter gives addPhoto a function and not a finished photo, so the taking itself runs
  // inside addPhoto. The camera comes first among the visible parts and fills the page, so the
  // header and buttons are drawn over it.
  return (
    <View style={[styles.page, { paddingTop: top, paddingBottom: bottom + 24 }]}>
      <StatusBar style="light" />
      {permission.isAllowed && isInView && (
        <Camera ref={camera} facing={facing} onReady={() => setReady(true)} onFailure={fail} style={StyleSheet.absoluteFill} />
      )}
      <View style={styles.header}>
        <Pressable role="button" aria-label="Close camera" onPress={onClose} style={styles.close}>
          <AiIcon name="cameraBack" />
        </Pressable>
        <Text role="heading" style={styles.title}>
          AI Camera
        </Text>
        <View style={styles.close} />
      </View>
      <View style={styles.middle}>
        {!permission.isAllowed && (
          <>
            <Text style={styles.text}>Allow camera access to photograph a product.</Text>
            <Action label="Allow camera" onPress={() => void allow()} />
          </>
        )}
      </View>
      <View aria-live="polite">{notice !== '' && <Text style={styles.text}>{notice}</Text>}</View>
      <Text style={styles.text}>Point at a product to find it.</Text>
      <View style={styles.buttons}>
        <Side icon="cameraPhotos" label="Library" disabled={isBusy} onPress={() => void attachments.browsePhotos()} />
        <Pressable
          role="button"
          aria-label="Take photo"
          disabled={!canTake}
          onPress={() => void attachments.addPhoto(async () => (await camera.current?.takePhoto(0.8)) ?? null)}
          style={!canTake && styles.disabled}
        >
          <AiIcon name="shutter" size={64} />
        </Pressable>
        <Side icon="cameraSwitch" label="Flip" disabled={!permission.isAllowed} onPress={flip} />
      </View>
    </View>
  );
}

type SideProps = { icon: AiIconName; label: string; disabled: boolean; onPress(): void };

/**
 * The label is both the visible text and the accessible name.
 */
const Side = ({ icon, label, disabled, onPress }: SideProps) => (
  <Pressable
    role="button"
    aria-label={label}
    disabled={disabled}
    onPress={onPress}
    style={[styles.side, disabled && styles.disabled]}
  >
    <AiIcon name={icon} size={24} />
    <Text style={styles.sideText}>{label}</Text>
  </Pressable>
);

const WHITE = '#FFFFFF';

/**
 * The close style is also used for an empty box at the right of the header. Both are 44 wide,
 * which keeps the title in the middle.
 */
const styles = StyleSheet.create({
  page: { flex: 1, gap: 16, backgroundColor: '#000000' },
  header: { minHeight: 52, paddingHorizontal: 6, flexDirection: 'row', alignItems: 'center' },
  close: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  title: { flex: 1, ...aiFonts.semibold, fontSize: 16, lineHeight: 24, color: WHITE, textAlign: 'center' },
  middle: { flex: 1, padding: 32, gap: 24, justifyContent: 'center' },
  text: { paddingHorizontal: 24, ...aiFonts.regular, fontSize: 14, lineHeight: 20, color: WHITE, textAlign: 'center' },
  buttons: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-evenly' },
  side: { minWidth: 64, minHeight: 56, gap: 4, alignItems: 'center', justifyContent: 'center' },
  sideText: { ...aiFonts.medium, fontSize: 12, lineHeight: 16, color: WHITE },
  disabled: { opacity: 0.4 },
});
