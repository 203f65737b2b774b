// The glyph files are taken from the icon package by path: importing its sets would bring thousands of glyph names.

export const appFonts = {
  NotoSans_400Regular: require('@assets/fonts/NotoSans_400Regular.ttf'),
  NotoSans_500Medium: require('@assets/fonts/NotoSans_500Medium.ttf'),
  NotoSans_600SemiBold: require('@assets/fonts/NotoSans_600SemiBold.ttf'),
  NotoSans_700Bold: require('@assets/fonts/NotoSans_700Bold.ttf'),
  NotoSans_800ExtraBold: require('@assets/fonts/NotoSans_800ExtraBold.ttf'),
  Teko_500Medium: require('@assets/fonts/Teko_500Medium.ttf'),
  Teko_700Bold: require('@assets/fonts/Teko_700Bold.ttf'),
  feather: require('@expo/vector-icons/build/vendor/react-native-vector-icons/Fonts/Feather.ttf'),
  ionicons: require('@expo/vector-icons/build/vendor/react-native-vector-icons/Fonts/Ionicons.ttf'),
  material: require('@expo/vector-icons/build/vendor/react-native-vector-icons/Fonts/MaterialIcons.ttf'),
  'material-community': require('@expo/vector-icons/build/vendor/react-native-vector-icons/Fonts/MaterialCommunityIcons.ttf'),
};
