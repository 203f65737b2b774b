/*
 * Draws a category's picture in a round disc from the first source that works: the remote address
 * made from `iconRef`, a bundled image, or an icon. `pictureAddress` decides whether there is a
 * remote address at all. A failed download is remembered in state, and the next render moves on to
 * the bundled image or the icon.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { MOBILE_BACKEND_BASE_URL } from '@/backend/app/settings';
import type { CatalogCategory } from '@/core/contracts/catalog';
import { CATEGORY_ARTWORK_FALLBACKS } from '@/features/catalog/directory/categoryGlyphs';
import { categoryColors } from '@/features/catalog/directory/tokens';
import { Image } from '@/platform/image';
import { CATEGORY_ARTWORK } from '@/ui/assets/categories';
import { CategoryIcon } from '@/ui/CategoryIcon';
import { RecoverableAssetImage } from '@/ui/RecoverableAssetImage';

type Props = { node: Pick<CatalogCategory, 'code' | 'nameEn' | 'iconRef'> };

/** Shows the backend's picture, else our own photograph, else an icon. */
export function CategoryArtwork({ node: { code, nameEn, iconRef } }: Props) {
  const address = pictureAddress(iconRef, MOBILE_BACKEND_BASE_URL);
  // Holds the address that failed and not just a flag, so a changed `iconRef` gets its own try
  // without a reset.
  const [failed, setFailed] = useState<string>();
  // An entry under the code wins over one under the English name.
  const own = CATEGORY_ARTWORK.get(code) ?? CATEGORY_ARTWORK.get(nameEn);
  return (
    <View aria-hidden style={styles.disc}>
      {address && address !== failed ? (
        <Image
          key={address}
          testID="category-remote-artwork"
          source={{ uri: address }}
          cachePolicy="memory-disk"
          contentFit="contain"
          onError={() => setFailed(address)}
          style={styles.picture}
        />
      ) : own ? (
        <RecoverableAssetImage testID="category-original-artwork" source={own} contentFit="contain" style={styles.picture} />
      ) : (
        <View testID={`category-fallback-${code}`}>
          <CategoryIcon name={CATEGORY_ARTWORK_FALLBACKS.get(code) ?? 'shape-outline'} size={46} color={categoryColors.ink} />
        </View>
      )}
    </View>
  );
}

/** `iconRef` is a web address or a path on the backend. */
export function pictureAddress(iconRef: string | null, backend: string): string | undefined {
  const ref = iconRef?.trim() ?? '';
  if (/^https?:\/\//i.test(ref)) return ref;
  // Only a single leading slash makes a path. Two would name another host, so they give undefined,
  // like relative paths, other schemes and an empty reference. The backend loses its final slash,
  // because the path brings its own.
  return /^\/(?!\/)/.test(ref) ? backend.replace(/\/$/, '') + ref : undefined;
}

/**
 * Side length of the disc and of the picture in it. The radius is half of it, which makes a
 * circle.
 */
export const ARTWORK_SIZE = 80;

const styles = StyleSheet.create({
  disc: {
    width: ARTWORK_SIZE,
    height: ARTWORK_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: ARTWORK_SIZE / 2,
    backgroundColor: categoryColors.field,
    pointerEvents: 'none',
  },
  picture: { width: ARTWORK_SIZE, height: ARTWORK_SIZE },
});
