#!/bin/sh
# A game's server ends with it, however that ends, and only then.
# Usage: own-server.sh CORVANTH EMPTY-FOLDER
set -eu
game=$1 folder=$2
export CORVANTH_DATA=$folder/data SDL_AUDIODRIVER=dummy
address=$CORVANTH_DATA/server/address
rm -rf "$folder"
mkdir -p "$CORVANTH_DATA/server"
running=
trap 'kill -9 $running 2>/dev/null || true' EXIT

is_served() { ! flock -n "$address.lock" true; }
is_free() { ! is_served; }
until_true() {
  for _ in $(seq 3000); do
    "$@" && return
    sleep 0.1
  done
  echo "never: $*"
  exit 1
}
server() { cat "/proc/$running/task/$running/children"; }
is_served_anew() { [ -n "$(server)" ] && [ "$(server)" != "$killed" ] && is_served; }

for _ in $(seq 10); do
  ! SDL_VIDEODRIVER=x11 DISPLAY= "$game" 2>"$folder/no-display" || exit 1
  grep -q "There is no display" "$folder/no-display"
done
until_true is_free

SDL_VIDEODRIVER=offscreen "$game" >"$folder/log" 2>&1 &
running=$!
until_true is_served
until_true grep -q LoginController "$folder/log"
[ "$(stat -c %a "$address")" = 600 ]
said=$(cat "$address")
killed=$(server)
kill -9 $killed
until_true is_served_anew
[ "$(cat "$address")" = "$said" ]

kill -9 $running
until_true is_free
