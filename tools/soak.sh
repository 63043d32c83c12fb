#!/usr/bin/env bash
# Lets a visitor play the program by chance, without a display: see soak/README.md. Without arguments it lists them.
set -euo pipefail
root=$(dirname "$0")/..
mkdir -p "$root/build"
"$root/tools/build.sh" soak >"$root/build/soak.log" 2>&1 || { tail -40 "$root/build/soak.log"; exit 2; }
# A home of its own: every run starts alike, and no player's files are touched.
home=$(mktemp -d)
trap 'rm -rf "$home"' EXIT
XDG_DATA_HOME=$home/data XDG_CONFIG_HOME=$home/config XDG_STATE_HOME=$home/state "$root/build/soak" "$@"
