# Read by score.sh and recipe.sh: what they share, from their settings to the finished file.
# "%%peak N" sets the loudest sample in dBFS. "%%loop" makes a sound that can follow itself without a seam.
set -euo pipefail
source=$1 target=$2
work=$(mktemp -d)
trap 'rm -r "$work"' EXIT

grep -q '^%%peak ' "$source" || { echo "$source: it needs a line \"%%peak N\"" >&2; exit 1; }

sox() { command sox -R "$@"; }  # with the same noise every time

# setting NAME: what the source says after "%%NAME".
setting() { sed -n "s/^%%$1 *//p" "$source"; }

# finish SOUND [SECONDS]: writes the sound, or a loop of that many seconds.
# What still rings when a loop ends is mixed into its start, as it will be heard in every later round.
finish() {
  if [[ ${2:-} ]]; then
    sox "$1" "$work/round.wav" trim 0 "$2"
    sox "$1" "$work/rest.wav" trim "$2" fade h 0 -0 0.5
    sox -m -v 1 "$work/round.wav" -v 1 "$work/rest.wav" -b 16 "$work/whole.wav" gain -n "$(setting peak)"
  else
    sox "$1" -b 16 "$work/whole.wav" \
      gain -n silence 1 0.001 0.1% reverse silence 1 0.001 0.2% fade h 0.01 reverse gain "$(setting peak)"
  fi
  oggenc --quiet --quality 6 --serial 1 --output "$target" "$work/whole.wav"
}
