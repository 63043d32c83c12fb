#!/usr/bin/env bash
# Installs the Debian packages that the project needs and that are missing. Says nothing when all are there.
set -euo pipefail
packages=(g++ cmake ninja-build ccache lld procps pkg-config clang-format python3
  libsdl2-dev libsdl2-ttf-dev libsdl2-image-dev liblua5.4-dev libsimdjson-dev libpugixml-dev
  libcurl4-openssl-dev libssl-dev libzip-dev libbz2-dev libsndfile1-dev protobuf-compiler libprotobuf-dev libprotoc-dev
  libgtest-dev libbenchmark-dev fonts-noto-cjk fonts-dejavu-core fonts-noto-color-emoji)
missing=()
for package in "${packages[@]}"; do
  [ "$(dpkg-query -W -f='${db:Status-Status}' "$package" 2>/dev/null)" = installed ] || missing+=("$package")
done
[ ${#missing[@]} -gt 0 ] || exit 0

as_root=()
if [ "$(id -u)" -ne 0 ]; then
  if ! command -v sudo >/dev/null; then
    echo "These Debian packages are missing, and neither root nor sudo is at hand to install them:" >&2
    echo "  ${missing[*]}" >&2
    exit 1
  fi
  as_root=(sudo)
fi
echo "Installing: ${missing[*]}"
"${as_root[@]}" apt-get update -qq
"${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" >/dev/null
