#!/usr/bin/env python3
"""Makes what a client downloads from a folder of changed assets: make_update.py FOLDER OUTPUT

Each asset gets a bundle of its own, named by its sum, and "bundledata.ab" tells which path it stands for. The folder
"scripts" in FOLDER becomes "lua.ab"; without one, that brings back the scripts that ship with the program.
"Download.json" lists them all."""
import hashlib
import json
import pathlib
import sys
import tempfile

from make_bundle import make_bundle

SCRIPTS = "scripts"
SHIPPED_SCRIPTS = pathlib.Path(__file__).resolve().parent.parent / "content" / "Lua"


def bundle_of(files):
    """The bytes of a bundle with these files, given by name."""
    with tempfile.TemporaryDirectory() as folder:
        for name, content in files.items():
            path = pathlib.Path(folder, "files", name)
            path.parent.mkdir(parents=True, exist_ok=True)
            path.write_bytes(content)
        made = pathlib.Path(folder, "bundle")
        make_bundle(pathlib.Path(folder, "files"), made)
        return made.read_bytes()


def md5(content):
    return hashlib.md5(content).hexdigest()


if len(sys.argv) != 3 or not pathlib.Path(sys.argv[1]).is_dir():
    sys.exit(__doc__)
folder, output = map(pathlib.Path, sys.argv[1:])
files, index, scripts = {}, [], {}
for path in sorted(path for path in folder.rglob("*") if path.is_file()):
    name, content = path.relative_to(folder).as_posix(), path.read_bytes()
    if name.startswith(SCRIPTS + "/"):
        scripts[path.name + ".bytes"] = content
        continue
    bundle = bundle_of({path.name: content})
    files[md5(bundle) + ".ab"] = bundle
    # Callers know templates by another extension.
    asked = name.removesuffix(".xml") + ".prefab" if name.endswith(".xml") else name
    index.append({"SubPath": asked, "FileName": path.name, "MD5": md5(bundle), "SourceMD5": md5(content)})
files["bundledata.ab"] = bundle_of({"BundleData.json": json.dumps(index, indent=0).encode()})
files["lua.ab"] = bundle_of(scripts or {path.name: path.read_bytes() for path in SHIPPED_SCRIPTS.iterdir()})

output.mkdir(parents=True, exist_ok=True)
for old in output.iterdir():
    old.unlink()
for name, content in files.items():
    (output / name).write_bytes(content)
listed = [{"fileName": name, "md5": md5(content), "fileSize": str(len(content))} for name, content in files.items()]
(output / "Download.json").write_text(json.dumps(listed, indent=0) + "\n")
