import { Platform } from 'react-native';

// The font files are imported by path: importing the icon sets would also load thousands of icon names.
const iconFonts = {
  feather: require('@expo/vector-icons/build/vendor/react-native-vector-icons/Fonts/Feather.ttf'),
  ionicons: require('@expo/vector-icons/build/vendor/react-native-vector-icons/Fonts/Ionicons.ttf'),
  material: require('@expo/vector-icons/build/vendor/react-native-vector-icons/Fonts/MaterialIcons.ttf'),
  'material-community': require('@expo/vector-icons/build/vendor/react-native-vector-icons/Fonts/MaterialCommunityIcons.ttf'),
};

// Browsers need a file for each weight, or they make bold text even bolder: see `velmoraFonts`.
export const appFonts = {
  NotoSans_400Regular: { uri: require('@assets/fonts/NotoSans_400Regular.ttf'), weight: 400 },
  NotoSans_500Medium: { uri: require('@assets/fonts/NotoSans_500Medium.ttf'), weight: '500 600' },
  NotoSans_600SemiBold: { uri: require('@assets/fonts/NotoSans_600SemiBold.ttf'), weight: 600 },
  NotoSans_700Bold: { uri: require('@assets/fonts/NotoSans_700Bold.ttf'), weight: 700 },
  NotoSans_800ExtraBold: { uri: require('@assets/fonts/NotoSans_800ExtraBold.ttf'), weight: 800 },
  Teko_500Medium: { uri: require('@assets/fonts/Teko_500Medium.ttf'), weight: 500 },
  Teko_700Bold: { uri: require('@assets/fonts/Teko_700Bold.ttf'), weight: 700 },
  // Icons load their font themselves when they are first shown. Loading them here delayed the first screen in browsers.
  ...(Platform.OS === 'web' ? {} : iconFonts),
};
