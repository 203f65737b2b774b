#!/usr/bin/env bash
# Draws every picture of the mascot and its world again: needs Blender, ImageMagick and the webp tools, and about an hour.
#   artwork/mascot/draw.sh [group ...]   groups: brand orb heroes welcome services marketplaces
set -euo pipefail
here=$(cd "$(dirname "$0")" && pwd)
scenes=$here/../illustrations assets=$here/../../assets
work=$(mktemp -d)
trap 'rm -rf "$work"' EXIT

render() { nice blender -b -t 4 --python-exit-code 1 --python "$1" -- "${@:2}" >/dev/null; }
still() { convert "$1" -filter Lanczos -resize "$3" "$work/still.png" && cwebp -quiet -m 6 -q "${4:-82}" "$work/still.png" -o "$2"; }
loop() { python3 "$here/loop.py" "$@"; }

brand() {
  render "$here/still.py" "$work/mascot.png" 1020 160
  still "$work/mascot.png" "$assets/brand/mascot.webp" 510x 88
  render "$here/brand.py" logo "$work/logo.png" 256
  still "$work/logo.png" "$assets/brand/logo.webp" 90x 95
  render "$here/brand.py" icon "$work/icon.png" 1024 64
  convert "$work/icon.png" -alpha off +dither -colors 220 "PNG8:$assets/brand/icon.png"
  render "$here/brand.py" foreground "$work/front.png" 1024 64
  convert "$work/front.png" +dither -colors 200 "$assets/brand/icon-foreground.png"
  render "$here/brand.py" splash "$work/splash" 846 48
  loop "$work/splash" "$assets/brand/splash.webp" --rounds 1 --quality 70 --shades 64
  still "$work/splash/012.png" "$assets/brand/splash-still.webp" 846x 88
  render "$here/brand.py" share "$work/share" 300 64
  loop "$work/share" "$assets/home/share.webp" --rounds 3 --poster "$assets/home/share-still.webp" --quality 75 --shades 64
}

orb() {
  # the bottom bar shows it in a smaller size than the assistant
  python3 "$scenes/orb.py" "$work/orb" 197 45
  loop "$work/orb" "$assets/navigation/orb.webp" --rounds 3 --over --quality 80 --shades 64
  python3 "$scenes/orb.py" "$work/large" 504 45
  loop "$work/large" "$assets/navigation/orb-large.webp" --rounds 3 --poster "$assets/navigation/orb-still.webp" --over --quality 70 --shades 64
}

heroes() {
  local name width quality shades
  while read -r name width quality shades; do
    render "$here/scenes.py" "$name" "$work/$name" "$width" 40 </dev/null
    loop "$work/$name" "$assets/home/hero-$name.webp" --poster "$assets/home/hero-$name-poster.webp" --quality "$quality" --shades "$shades"
    render "$scenes/backgrounds.py" "$name" "$work/$name.png" 1194 48 </dev/null
    still "$work/$name.png" "$assets/home/hero-$name-background.webp" 1194x 80
  done <<< $'shopping 667 60 48\nchecking 702 38 18\npacking 702 60 48\nshipping 702 58 36'
}

welcome() {
  render "$scenes/welcome.py" launch "$work/launch.png" 801 96
  still "$work/launch.png" "$assets/auth/launch-illustration.webp" 801x
  render "$scenes/welcome.py" invitation "$work/invitation.png" 1080 64
  still "$work/invitation.png" "$assets/auth/hero.webp" 1080x 80
  render "$scenes/welcome.py" coin "$work/coin.png" 432 96
  still "$work/coin.png" "$assets/auth/coin.webp" 216x 88
}

services() {
  render "$scenes/services.py" avatar "$work/avatar.png" 432 96
  still "$work/avatar.png" "$assets/account/avatar.webp" 216x 86
  render "$scenes/services.py" wallet "$work/wallet.png" 740 32
  convert "$work/wallet.png" -blur 0x7 -fill white -colorize 35% "$work/soft.png"
  still "$work/soft.png" "$assets/account/wallet.webp" 740x 70
  render "$scenes/services.py" carton "$work/carton.png" 432 96
  still "$work/carton.png" "$assets/parcels/carton.webp" 216x 86
  render "$scenes/services.py" forwarding "$work/forwarding.png" 1080 80
  still "$work/forwarding.png" "$assets/parcels/forwarding.webp" 720x 84
}

marketplaces() {
  local id
  for id in velmora taobao 1688 weidian jd poizon douyin pinduoduo xiaohongshu; do
    render "$scenes/marketplaces.py" "$id" artwork "$work/$id.png" 540 64
    still "$work/$id.png" "$assets/marketplaces/$id-artwork.webp" 270x 86
    [ "$id" = velmora ] && continue
    render "$scenes/marketplaces.py" "$id" banner "$work/$id.png" 1080 40
    still "$work/$id.png" "$assets/marketplaces/$id-banner.webp" 1080x 80
  done
}

for group in "${@:-brand orb heroes welcome services marketplaces}"; do
  for each in $group; do "$each"; done
done
