#!/bin/sh
# The real program as a phone, with an installed update that breaks its start: it gets to the login screen with its own
# files, and on its way there takes the next version.
# Usage: spoiled-update.sh CORVANTH CORVANTH-PUBLISH EMPTY-FOLDER
set -eu
game=$1 publish=$2 folder=$3
export CORVANTH_DATA=$folder/data CORVANTH_CONFIG=$folder/config.json
rm -rf "$folder"
mkdir -p "$folder"
echo '{"PoseAs": "android", "IsWebServer": true, "IsUpdate": true}' >"$CORVANTH_CONFIG"
printf 'wait BulletinView\nwait 1.5\n' >"$folder/script"

mkdir -p "$folder/broken/ui"
echo '<UI/>' >"$folder/broken/ui/login.ui"  # can be read, but lacks what the screen needs
if "$publish" 102 "$folder/broken" "$folder/offered" || [ -e "$folder/offered" ]; then exit 1; fi

package=$CORVANTH_DATA/package updates=$CORVANTH_DATA/server/updates mended=$folder/mended
for spoiled in art/effects.json ui/kit.shapes config/cn_language_config.json ui/login.ui; do
  echo "$spoiled"
  rm -rf "$CORVANTH_DATA" "$mended"
  mkdir -p "$package/version" "$updates/version" "$(dirname "$package/$spoiled")" "$(dirname "$mended/$spoiled")"
  echo '{"packageVersion": 101, "originVersion": 100}' | tee "$package/version/version.json" >"$updates/version/version.json"
  echo '{ spoiled' >"$package/$spoiled"
  "$game" --script "$folder/script"
  cp "assets/$spoiled" "$mended/$spoiled"
  "$publish" 102 "$mended" "$updates"
  "$game" --script "$folder/script"
  cmp "assets/$spoiled" "$package/$spoiled"
  grep -q 102 "$package/version/version.json"
done
