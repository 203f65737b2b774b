#!/usr/bin/env bash
# Cuts the text faces down to the scripts that the app writes itself; the phone's own faces draw the rest.
# Needs pyftsubset (Debian's package fonttools). Run it after an update of the font packages.
set -euo pipefail
cd "$(dirname "$0")/.."
western='U+0020-024F,U+0259,U+02BB-02BC,U+0300-0304,U+0308,U+0323,U+1E00-1EFF'
greek_and_cyrillic='U+0370-03FF,U+0400-052F'
signs='U+2000-206F,U+2070-209F,U+20A0-20CF,U+2100-214F,U+2190-2193,U+2212,U+2260-2265'
for weight in 400Regular 500Medium 600SemiBold 700Bold 800ExtraBold; do
  pyftsubset "node_modules/@expo-google-fonts/noto-sans/$weight/NotoSans_$weight.ttf" \
    --unicodes="$western,$greek_and_cyrillic,$signs" --output-file="assets/fonts/NotoSans_$weight.ttf"
done
for weight in 500Medium 700Bold; do
  pyftsubset "node_modules/@expo-google-fonts/teko/$weight/Teko_$weight.ttf" \
    --unicodes="U+0020-00FF,$signs" --output-file="assets/fonts/Teko_$weight.ttf"
done
