#!/usr/bin/env bash
# Renders the clips whose source changed to OUT/<clip name>.ogg and lists all in OUT/clips.txt. Usage: render.sh OUT
set -euo pipefail
export LC_ALL=C
mkdir -p "$1/.made"
out=$(cd "$1" && pwd)
cd "$(dirname "$0")"
exec 9> "$out/.lock"
flock 9                                             # build folders share OUT

sources=$(mktemp -d)
trap 'rm -rf "$sources"' EXIT
awk -v out="$sources" -f layers.awk effects.txt     # one score an effect
cp music/*.abc "$sources"

tools=$(cat clip.sh effect.sh piece.sh measure.sh layers.orc | cksum)
[ "$(cat "$out/.tools" 2>/dev/null)" = "$tools" ] || rm -f "$out"/.made/*
echo "$tools" > "$out/.tools"

changed() {
  for source in "$sources"/*; do
    cmp -s "$source" "$out/.made/${source##*/}" || printf '%s\0' "$source"
  done
}
changed | xargs -0 -r -n 1 -P "$(nproc)" ./clip.sh "$out"

for made in "$out"/.made/*.{sco,abc}; do            # clips that have no source any more
  [ -e "$sources/${made##*/}" ] || { name=$(basename "${made%.*}"); rm -f "$made" "$out/.made/$name.facts" "$out/$name.ogg"; }
done
cat "$out"/.made/*.facts > "$out/.clips"
mv "$out/.clips" "$out/clips.txt"
