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
# Waits for other installations, which often run when a machine has just started. DPkg::Lock::Timeout isn't enough: apt
# ignores it when it updates its lists.
apt_get() {
  local said told=
  until said=$("${as_root[@]}" env LC_ALL=C DEBIAN_FRONTEND=noninteractive apt-get -qq "$@" 2>&1 >/dev/null); do
    [[ $said = *"Could not get lock"* ]] || { echo "$said" >&2; return 1; }
    [ -n "$told" ] || echo "Another installation is running on this machine; this one starts after it" >&2
    told=yes
    sleep 2
  done
  [ -z "$said" ] || echo "$said" >&2
}
echo "Installing: ${missing[*]}"
apt_get update
apt_get install -y --no-install-recommends "${missing[@]}"
