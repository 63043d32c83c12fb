#!/usr/bin/env python3
"""Makes a bundle, an archive of assets, from everything in a folder: make_bundle.py FOLDER BUNDLE

The same files always give the same bytes, so that a bundle's checksum changes only with its content."""
import pathlib
import sys
import zipfile


def make_bundle(folder, bundle):
    files = sorted(path for path in folder.rglob("*") if path.is_file() and path.resolve() != bundle.resolve())
    with zipfile.ZipFile(bundle, "w") as archive:
        for path in files:
            entry = zipfile.ZipInfo(path.relative_to(folder).as_posix())
            archive.writestr(entry, path.read_bytes(), zipfile.ZIP_DEFLATED)


if __name__ == "__main__":
    if len(sys.argv) != 3 or not pathlib.Path(sys.argv[1]).is_dir():
        sys.exit(__doc__)
    make_bundle(*map(pathlib.Path, sys.argv[1:]))
