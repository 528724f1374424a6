#!/bin/bash
# Mixes a sound from noise and tones: recipe.sh SOUND.recipe SOUND.ogg
# Each line is a layer, made by sox's effects from nothing; lines with % are comments and settings.
. "$(dirname "$0")/finish.sh"

layers=()
while read -r -a effects; do
  layers+=(-v 0.2 "$work/layer${#layers[@]}.wav")
  sox --rate 44100 --channels 2 --null --bits 24 "${layers[-1]}" "${effects[@]}"
done < <(grep '^[^%]' "$source")
[ ${#layers[@]} != 0 ] || { echo "$source: no line makes a sound" >&2; exit 1; }
[ ${#layers[@]} = 3 ] || mix=-m # which sox takes only for two or more
sox ${mix:-} "${layers[@]}" "$work/mix.aiff"
finish "$work/mix.aiff" "$(setting loop)"
