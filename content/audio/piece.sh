#!/usr/bin/env bash
# Plays one piece of music into WORK/clip.wav and prints the loudness it was given. Usage: piece.sh NOTES WORK
# Pieces loop: what rings on after the last bar is laid over the first. In the notes "N:once" marks a jingle,
# "N:db -20" sets the loudness, "N:radio" plays it through the old receiver's horn.
set -euo pipefail
notes=$1 work=$2
soundfont=/usr/share/sounds/sf2/FluidR3_GM.sf2

abc2midi "$notes" -o "$work/piece.mid" > "$work/log"
! grep -E 'Error|Warning' "$work/log" >&2 || exit 1

# All voices must end together; the bars' length in seconds follows from their ticks.
seconds=$(mftext "$work/piece.mid" | awk '
  /division=/ { sub(/.*=/, ""); division = $0 }
  /Tempo/ { sub(/.*=/, ""); beat = $0 / 1e6 }
  /Note on/ { notes = 1 }
  /end of track/ {
    sub(/Time=/, "")
    end = int(($1 - 26) / 60 + 0.5) * 60
    if (notes && last && last != end)
      { print "voices end after " last / division " and " end / division " beats" > "/dev/stderr"; exit 1 }
    if (notes) last = end
    notes = 0
  }
  END { printf "%.6f", last / division * beat }')

fluidsynth -niq -r 44100 -g 0.35 -o synth.chorus.active=0 \
  -o synth.reverb.room-size=0.72 -o synth.reverb.level=0.55 -o synth.reverb.width=0.9 \
  -O float -T wav -F "$work/played.wav" "$soundfont" "$work/piece.mid" > "$work/log" 2>&1 || { cat "$work/log" >&2; exit 1; }

if grep -q '^N:once' "$notes"; then
  sox -V1 "$work/played.wav" "$work/whole.wav" reverse silence 1 0.01 -60d fade t 0.3 reverse
else
  sox -V1 "$work/played.wav" "$work/echo.wav" trim "$seconds"
  sox -V1 -m -v 1 "$work/played.wav" -v 1 "$work/echo.wav" "$work/whole.wav" trim 0 "$seconds"
fi

# The filters run in over the last two seconds, so that the seam of a loop stays even.
sox -V1 "$work/whole.wav" "$work/run_in.wav" trim -2
radio=()
grep -q '^N:radio' "$notes" && radio=(remix 1,2 highpass 220 lowpass 4200 equalizer 1300 1q 5 gain -n -3 overdrive 6 10 highpass 120 remix 1 1)
sox -V1 "$work/run_in.wav" "$work/whole.wav" "$work/toned.wav" "${radio[@]}"

db=$(sed -n 's/^N:db //p' "$notes")
db=${db:--17}
read -r _ _ loudness <<< "$(./measure.sh "$work/toned.wav" mean)"
sox -V1 "$work/toned.wav" "$work/clip.wav" gain "$(awk "BEGIN { print -29 - ($loudness) }")" \
  compand 0.002,0.12 6:-24,-24,-16,-18,0,-14 0 -90 0.002 gain "$(awk "BEGIN { print 29 + $db }")" trim 2
echo "$db mean"
