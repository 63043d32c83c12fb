#!/usr/bin/env bash
# Builds the fuzz targets with clang and runs each from its seeds. Arguments go to the fuzzer, such as -max_total_time=3600.
set -euo pipefail
cd "$(dirname "$0")/.."
CXX=clang++ BUILD=build/fuzz tools/build.sh fuzz_packets
mkdir -p build/fuzz/found
build/fuzz/fuzz_packets -artifact_prefix=build/fuzz/ "$@" build/fuzz/found fuzz/packets
