#!/bin/bash
# Plays a score: score.sh TUNE.abc TUNE.ogg
. "$(dirname "$0")/finish.sh"
orchestra=/usr/share/sounds/sf2/TimGM6mb.sf2

# The length of the written music, which may change its tempo on the way.
seconds() {
  midi2abc "$work/tune.mid" -mftext | awk '
    /tempo =/ { if (tempo) time += ($1 - beat) * 60 / tempo; beat = $1; tempo = $(NF - 1) }
    /end of track/ { end = int($1) }
    END { printf "%.5f", time + (end - beat) * 60 / tempo }'
}

abc2midi "$source" -silent -o "$work/tune.mid" | grep -i -A1 'error\|warning' >&2 || true
fluidsynth --quiet --no-midi-in --no-shell --fast-render "$work/dry.aiff" --audio-file-type aiff --audio-file-format float \
  --sample-rate 44100 --chorus 0 -o synth.reverb.room-size=0.7 -o synth.reverb.damp=0.3 -o synth.reverb.level=0.8 \
  "$orchestra" "$work/tune.mid"
# These instruments were recorded in a dull room.
sox "$work/dry.aiff" "$work/tune.wav" bass -4 110 treble +7 3500
finish "$work/tune.wav" "$(grep -q '^%%loop' "$source" && seconds)"
