#!/usr/bin/env bash
# Plays one score of layers.awk into WORK/clip.wav and prints the loudness it was given. Usage: effect.sh SCORE WORK
set -euo pipefail
score=$1 work=$2
read -r _ db how loop < "$score"

gain=1
for _ in 1 2 3 4; do                                # into the master's soft clip until the loudness fits
  csound -d -m0 -W -f --omacro:GAIN="$gain" -o "$work/all.wav" layers.orc "$score" 2> "$work/log" || { cat "$work/log" >&2; exit 1; }
  read -r _ _ loudness <<< "$(./measure.sh "$work/all.wav" "$how")"
  off=$(awk "BEGIN { print $db - ($loudness) }")
  awk "BEGIN { exit ($off) ^ 2 < 0.1 }" || break
  gain=$(awk "BEGIN { print $gain * 10 ^ ($off / 20) }")
done

if [ "$loop" = 0 ]; then                            # drop the silent end
  sox -V1 "$work/all.wav" "$work/clip.wav" reverse silence 1 0.01 -60d fade t 0.02 reverse
else                                                # fold the overhang onto the start: equal-power cross-fade
  over=$(awk "BEGIN { print $(soxi -V1 -D "$work/all.wav") - $loop }")
  sox -V1 "$work/all.wav" "$work/start.wav" trim 0 "$over" fade q "$over"
  sox -V1 "$work/all.wav" "$work/end.wav" trim "$loop" "$over" fade q 0 "$over" "$over"
  sox -V1 -m -v 1 "$work/start.wav" -v 1 "$work/end.wav" "$work/seam.wav"
  sox -V1 "$work/all.wav" "$work/rest.wav" trim "$over" "=$loop"
  sox -V1 "$work/seam.wav" "$work/rest.wav" "$work/clip.wav"
fi
echo "$db $how"
