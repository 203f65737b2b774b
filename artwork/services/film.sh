#!/bin/sh
# A magnifying glass passes over a serial number: four seconds, plain enough for every phone. Takes some minutes.
cd "$(dirname "$0")" && frames=$(mktemp -d) && export OMP_NUM_THREADS=1
for frame in $(seq 100 147); do
    moment=$(awk "BEGIN { printf \"%.3f\", ($frame - 100) / 47 }")
    blender -b -t 4 --python draw.py -- serial "$frames" "$moment" >/dev/null
    ffmpeg -y -loglevel error -i "$frames/serial.$moment.webp" "$frames/$frame.png"
done
ffmpeg -y -loglevel error -framerate 12 -start_number 100 -i "$frames/%d.png" -vf 'scale=320:240,format=yuv420p' \
    -c:v libx264 -profile:v baseline -level 3.0 -crf 27 -movflags +faststart ../../sandbox/media/service.mp4
rm -r "$frames"
