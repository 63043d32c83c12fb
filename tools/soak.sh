#!/usr/bin/env bash
# Lets a visitor play the program by chance, without a display: see soak/README.md. Without arguments it lists them.
set -euo pipefail
root=$(dirname "$(readlink -f "$0")")/..
# A home of its own: every run starts alike, and no player's files are touched.
home=$(mktemp -d)
trap 'rm -rf "$home"' EXIT
"$root/tools/build.sh" soak >"$home/build.log" 2>&1 || { tail -40 "$home/build.log"; exit 2; }
XDG_DATA_HOME=$home/data XDG_CONFIG_HOME=$home/config XDG_STATE_HOME=$home/state "$root/build/soak" "$@"
