#!/usr/bin/env bash
# Sets the machine up, configures once and builds the named targets. BUILD names another folder than build/. Ends with 3
# where nothing can be built here; what was built before may still run.
set -euo pipefail
cd "$(dirname "$(readlink -f "$0")")/.."
give_up() {
  echo "Nothing can be built: $1" >&2
  exit 3
}
tools/setup.sh || exit 3
build=${BUILD:-build}
[ -e "$build" ] || mkdir -p "$build" 2>/dev/null || give_up "$(id -un) may not write $PWD"
exec {lock}<"$build"  # two starts at once would write the same files
flock -n "$lock" || { echo "Waiting for another build in $(readlink -f "$build")" >&2; flock "$lock"; }
locked=$(find "$build" ! -type l ! -writable -print -quit)
[ -z "$locked" ] || give_up "$(id -un) may not write $(readlink -f "$locked")"
# Precompiled headers stay cacheable when their own time stamps don't count.
export CCACHE_PCH_EXTSUM=1 CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime
# Paths below the checkout are hashed as relative ones, so that all checkouts of a machine share the compiler cache.
export CCACHE_BASEDIR=$PWD CCACHE_NOHASHDIR=1
# A folder that was moved or copied still names its old place: it is configured anew, with the same options.
cache=$build/CMakeCache.txt
configured=$([ ! -f "$cache" ] || sed -n 's/^CMAKE_CACHEFILE_DIR:INTERNAL=//p' "$cache")
if [ ! -f "$build/build.ninja" ] || [ ! "$configured" -ef "$build" ]; then
  options=()
  [ ! -f "$cache" ] || mapfile -t options < <(sed -nE 's/^(CMAKE_BUILD_TYPE|SANITIZE|BATCHES):/-D&/p' "$cache")
  rm -f "$build/build.ninja"  # an interrupted start begins again
  cmake --fresh -S . -B "$build" -G Ninja "${options[@]}" >/dev/null ||
    give_up "CMake fails in $PWD. It can't bear every character in a path"
fi
cmake --build "$build" --target "$@" -- -k 0 -l "$((2 * $(nproc)))"  # several builds at once don't run out of memory
