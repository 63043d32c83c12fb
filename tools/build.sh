#!/usr/bin/env bash
# Sets the machine up, configures once and builds the named targets. BUILD names another folder than build/.
set -euo pipefail
cd "$(dirname "$0")/.."
tools/setup.sh
build=${BUILD:-build}
# Precompiled headers stay cacheable when their own time stamps don't count.
export CCACHE_PCH_EXTSUM=1 CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime
# Paths below the checkout are hashed as relative ones, so that all checkouts of a machine share the compiler cache.
export CCACHE_BASEDIR=$PWD CCACHE_NOHASHDIR=1
[ -f "$build/build.ninja" ] || cmake -S . -B "$build" -G Ninja >"/dev/null"
cmake --build "$build" --target "$@" -- -k 0 -l "$((2 * $(nproc)))"  # several builds at once don't run out of memory
