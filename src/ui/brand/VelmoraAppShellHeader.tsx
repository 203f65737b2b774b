/*
 * Draws a header with a search pill between two side buttons, for categories and for support. The
 * typed text stays in the component's own state until the keyboard's search key hands it to
 * `openSearch`, so nothing is searched while the customer types. The camera button ignores that
 * text and opens the photo search.
 */
import { useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { Image } from '@/platform/image';
import { marketplaceAssets } from '@/ui/assets/marketplaces';
import { openPhotoSearch, openSearch } from '@/ui/brand/openSearch';
import { velmoraColors, velmoraRadius } from '@/ui/brand/tokens';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

/**
 * The field's name for screen readers. The placeholder says the same in other words, so change the
 * two together.
 */
const LABEL = 'Search products or paste a link';
/**
 * Drawn in this order. The list is fixed, so the index is a stable key for each logo.
 */
const LOGOS = [
  marketplaceAssets.TAOBAO.logo,
  marketplaceAssets['1688'].logo,
  marketplaceAssets.WEIDIAN.logo,
  marketplaceAssets.JD.logo,
];

export function VelmoraAppShellHeader() {
  // Submitting doesn't clear the text: it stays for as long as the header is mounted.
  const [text, setText] = useState('');
  // The side buttons are 28 by 40, and `hitSlop` adds 8 on each side, which makes a target of 44
  // by 56. That fills the gap of 8 beside the pill without reaching into it. The input doesn't
  // follow the phone's font size, because the pill's height is fixed.
  return (
    <View style={styles.row}>
      <Pressable role="button" aria-label="Categories" hitSlop={8} onPress={() => openPage('/categories')} style={styles.side}>
        <MaterialIcon name="grid-view" size={24} color={velmoraColors.ink} />
      </Pressable>
      <View style={styles.pill}>
        <MaterialIcon name="search" size={20} color={velmoraColors.ink} />
        <TextInput
          aria-label={LABEL}
          placeholder="Search Product / Enter Link"
          placeholderTextColor="rgba(8,9,10,0.4)"
          autoCapitalize="none"
          allowFontScaling={false}
          enterKeyHint="search"
          value={text}
          onChangeText={setText}
          onSubmitEditing={() => openSearch(text)}
          style={styles.input}
        />
        <View aria-hidden style={styles.logos}>
          {LOGOS.map((logo, index) => (
            <Image key={index} source={logo} contentFit="contain" style={[styles.logo, index > 0 && styles.nextLogo]} />
          ))}
        </View>
        <Pressable role="button" aria-label="Image search" onPress={openPhotoSearch} style={styles.camera}>
          <MaterialIcon name="photo-camera" size={20} color={velmoraColors.ink} />
        </Pressable>
      </View>
      <Pressable
        role="button"
        aria-label="Customer support"
        hitSlop={8}
        onPress={() => openPage('/help-center')}
        style={styles.side}
      >
        <MaterialIcon name="headset-mic" size={24} color={velmoraColors.ink} />
        <View style={styles.dot} />
      </Pressable>
    </View>
  );
}

/**
 * The input takes the width that the logos and the camera leave, however long its text is. Each
 * logo after the first overlaps the one before by 4, so the four take 68 instead of 80.
 */
const styles = StyleSheet.create({
  row: { minHeight: 56, gap: 8, flexDirection: 'row', alignItems: 'center' },
  side: { width: 28, height: 40, alignItems: 'center', justifyContent: 'center' },
  pill: {
    flex: 1,
    height: 40,
    paddingLeft: 10,
    paddingRight: 6,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: '#FDC417',
    borderRadius: velmoraRadius.full,
    backgroundColor: velmoraColors.surface,
  },
  input: { flex: 1, minWidth: 0, paddingVertical: 0, fontSize: 10, lineHeight: 14, color: velmoraColors.ink },
  logos: { flexDirection: 'row' },
  logo: { width: 20, height: 20 },
  nextLogo: { marginLeft: -4 },
  camera: { width: 28, height: 28, alignItems: 'center', justifyContent: 'center' },
  dot: {
    position: 'absolute',
    top: 4,
    right: 0,
    width: 6,
    height: 6,
    borderRadius: 3,
    borderWidth: 1,
    borderColor: '#FDC417',
    backgroundColor: '#FF2E2E',
  },
});
