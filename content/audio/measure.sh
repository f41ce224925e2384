#!/usr/bin/env bash
# Prints a sound's seconds, its peak in dB and its loudness in dB, weighted roughly as the ear hears: that of the
# loudest 50 ms, or the whole file's mean. Usage: measure.sh FILE loudest|mean
set -euo pipefail
[ "$2" = mean ] && row='RMS lev' || row='RMS Pk'
# The silence in front is needed: stats counts peaks only after its first quarter second.
loudness=$(sox -V1 "$1" -n pad 0.3 highpass 60 treble 4 1500 stats 2>&1 | awk -v row="$row" 'index($0, row) == 1 { print $4 }')
sox -V1 "$1" -n stats 2>&1 | awk -v loudness="$loudness" '/^Pk lev/ { peak = $4 } /^Length/ { print $3, peak, loudness }'
