#!/usr/bin/env bash
# Renders one clip from its score (.sco) or notes (.abc) into the folder OUT, with a line of facts for clips.txt:
# name, seconds, peak dB, loudness dB, wanted loudness dB. Usage: clip.sh OUT SOURCE
set -euo pipefail
export LC_ALL=C
out=$1 source=$2
name=$(basename "${source%.*}")
cd "$(dirname "$0")"
work=$(mktemp -d)
trap 'rm -rf "$work"' EXIT

case $source in
  *.sco) renderer=./effect.sh ;;
  *.abc) renderer=./piece.sh ;;
esac
wanted=$($renderer "$source" "$work") || { echo "content/audio: cannot render $name" >&2; exit 1; }
read -r db how <<< "$wanted"
sox -V1 "$work/clip.wav" -C 5 "$work/clip.ogg"
echo "$name $(./measure.sh "$work/clip.ogg" "$how") $db" > "$work/facts"

mv "$work/clip.ogg" "$out/$name.ogg"
mv "$work/facts" "$out/.made/$name.facts"
cp "$source" "$out/.made/"                          # last: from now on the clip counts as made
