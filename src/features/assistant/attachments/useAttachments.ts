/*
 * Holds what has been chosen for a message and offers an action for each source: photos ticked in
 * the grid, the photo picker, the document picker, the camera and the documents used last. The
 * first four hand a function to one shared command, which checks the room that is left, awaits the
 * files, passes them to onAdd and then closes the surface. Recent files skip that command, since
 * they are held as finished attachments. The notice shown is the one set by hand, else the failure
 * of the command, else a hint about the photo library.
 */
import { useState } from 'react';
import { safeUuid } from '@/core/state/uuid';
import { AI_ATTACHMENT_MIME_TYPES, readAttachment, takeAttachment } from '@/features/assistant/attachments/readAttachment';
import { type AiAttachment, MOST_FILES, TOO_MANY_FILES } from '@/features/assistant/conversation';
import { aiErrorMessage } from '@/features/assistant/errors';
import type { TakenPhoto } from '@/platform/camera';
import { pickDocuments } from '@/platform/documents';
import { mayReadPhotos, newestPhotos } from '@/platform/photoLibrary';
import { pickPhotos } from '@/platform/photos';
import { useCommand } from '@/ui/hooks/useCommand';
import { useLoad } from '@/ui/hooks/useLoad';

/** Where files are chosen: the panel below the composer, or a whole page. */
export type AttachmentSurface = 'quick' | 'camera' | 'photos' | 'files';

export type AttachmentsProps = {
  surface: AttachmentSurface;
  setSurface(surface: AttachmentSurface): void;
  /** How many files the message can still take. */
  remaining: number;
  /** The documents that were chosen last. */
  recentFiles: AiAttachment[];
  onRecentFiles(files: AiAttachment[]): void;
  onAdd(files: AiAttachment[]): void;
  onClose(): void;
  /** Shows an error on the page of the assistant. */
  onError(sentence: string): void;
};

export type Attachments = ReturnType<typeof useAttachments>;

/** The photos and documents that can be attached to a message. */
export function useAttachments(props: AttachmentsProps) {
  const { surface, setSurface, remaining, recentFiles, onRecentFiles, onAdd, onClose, onError } = props;
  const [selected, setSelected] = useState<string[]>([]);
  const [notice, setNotice] = useState('');
  const tooMany = `You can add ${remaining} more ${remaining === 1 ? 'file' : 'files'}.`;

  // only the page with all photos asks for the permission
  const ask = surface === 'photos';
  // Null means that the photos may not be read, which libraryNotice tells apart from an empty
  // library.
  const load = async () => ((await mayReadPhotos({ ask })) ? newestPhotos(80) : null);
  // The key contains ask, so the panel that checks silently and the page that asks don't share one
  // key. Nothing is loaded for the camera and the files.
  const recent = useLoad(['recent photos', ask], load, { enabled: ask || surface === 'quick', isPublic: true });
  const photos = recent.data ?? [];

  // Takes a function instead of files, so that the room is checked before a picker or the camera
  // opens.
  const adding = useCommand(async (choose: () => Promise<AiAttachment[]>) => {
    if (remaining <= 0) {
      onError(TOO_MANY_FILES);
      throw new Error(TOO_MANY_FILES);
    }
    // A notice takes precedence over a failure, so an old one left here would hide what goes wrong
    // next.
    setNotice('');
    const files = await choose();
    // It is all or nothing: with room for 2, a choice of 3 documents adds none of them.
    if (files.length > remaining) throw new Error(tooMany);
    if (files.length === 0) return;
    onAdd(files);
    onClose();
  });

  return {
    photos,
    selected,
    isLoading: recent.loading && !recent.data,
    isBusy: adding.busy,
    notice: notice || (adding.failure && failureMessage(adding.failure.error)) || libraryNotice(recent),
    say: setNotice,

    // Deselecting is tried first, so it also works when the message is full. With room for 2 and
    // two photos selected, a third tap changes nothing but the notice.
    toggle(id: string) {
      if (surface === 'quick') setSurface('photos');
      if (selected.includes(id)) setSelected(selected.filter((other) => other !== id));
      else if (selected.length < remaining) setSelected([...selected, id]);
      else setNotice(tooMany);
    },

    addSelected: () =>
      adding.run(() =>
        Promise.all(
          selected.map((id) => {
            // The selection holds ids only, so a photo that has left the loaded list is found
            // missing here. One such photo, or one failed read, fails the whole choice.
            const photo = photos.find((held) => held.id === id);
            if (!photo) throw new Error('This photo is no longer available. Please choose it again.');
            // it becomes a JPEG, if it is anything else, such as HEIC
            return readAttachment({ ...photo, mime: 'image/jpeg' });
          }),
        ),
      ),

    browsePhotos: () =>
      adding.run(async () => {
        const picked = await pickPhotos('assistant', { limit: remaining, quality: 0.8 });
        return Promise.all(picked.map(({ name, ...photo }) => readAttachment({ ...photo, name: name || 'Photo.jpg' })));
      }),

    browseFiles: () =>
      adding.run(async () => {
        const files = await Promise.all((await pickDocuments(AI_ATTACHMENT_MIME_TYPES)).map(takeAttachment));
        // Name and size decide what is the same document: a file chosen again moves to the front
        // instead of appearing twice.
        const isNew = (file: AiAttachment) => !files.some(({ name, size }) => name === file.name && size === file.size);
        // This runs before the command counts the files, so a choice that is refused as too many
        // is still remembered.
        if (files.length > 0) onRecentFiles([...files, ...recentFiles.filter(isNew)].slice(0, MOST_FILES));
        return files;
      }),

    addPhoto: (take: () => Promise<TakenPhoto | null>) =>
      adding.run(async () => {
        const photo = await take();
        return photo ? [await readAttachment({ ...photo, name: `Photo-${Date.now()}.jpg`, mime: 'image/jpeg' })] : [];
      }),

    addRecent(file: AiAttachment) {
      if (remaining <= 0) return setNotice(TOO_MANY_FILES);
      // Files are removed by key, so the copy needs its own: with a shared key, removing one of
      // two equal files would remove both.
      onAdd([{ ...file, key: safeUuid(), remote: undefined }]);
      onClose();
    },
  };
}

function failureMessage(error: unknown): string {
  const message = aiErrorMessage(error);
  // the phone's own errors name functions
  return message.startsWith('Call to function') ? 'This attachment could not be opened. Please choose it again.' : message;
}

/**
 * Undefined data, as before the first answer, gives no hint. The failure is checked first, so it
 * wins over whatever data is held.
 */
function libraryNotice({ data, failed }: { data: unknown[] | null | undefined; failed: boolean }): string {
  if (failed) return 'Photos could not be loaded. Use Browse photos to select an image.';
  if (data === null) return 'Use Browse photos to select pictures from your library.';
  return data?.length === 0 ? 'No recent photos. Use Browse photos to choose an image.' : '';
}
