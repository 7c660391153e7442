#!/bin/sh
# The server of a second copy of the game waits until the first one's ends, and goes on with its world.
# Usage: second-copy.sh CORVANTH-SERVER EMPTY-FOLDER
set -eu
server=$1 folder=$2
rm -rf "$folder"
mkdir -p "$folder"
trap 'kill $first $second 2>/dev/null || true' EXIT
until_says() {
  for _ in $(seq 600); do
    grep -q "$2" "$folder/$1" && return
    sleep 0.1
  done
  echo "$1 never said: $2"
  exit 1
}

"$server" --port 0 --save "$folder/world" >"$folder/first" &
first=$! second=
until_says first listening
port=$(sed 's/.*://' "$folder/first")
"$server" --port "$port" --save "$folder/world" >"$folder/second" &
second=$!
until_says second "another server runs"
kill -9 $first
until_says second "listening on 127.0.0.1:$port"
