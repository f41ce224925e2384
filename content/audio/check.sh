#!/usr/bin/env bash
# Proves from OUT/clips.txt that no clip is silent or clipped and each is as loud as its source says. Usage: check.sh OUT
exec awk '
  $4 < -45 || $4 == "-inf" { print $1 " is silent"; bad = 1; next }
  $3 > -0.3 { print $1 " is clipped: peak " $3 " dB"; bad = 1 }
  ($4 - $5) ^ 2 > 1.5 ^ 2 { print $1 " is not as loud as wanted: " $4 " dB, wanted " $5 " dB"; bad = 1 }
  END { exit bad || !NR }' "$1/clips.txt"
