#!/usr/bin/python3
"""Makes the pictures under content/UI/: flat figures, icons and landscapes from a few shapes.

    tools/make_pictures.py [module ...]

Each module of tools/pictures/ draws one subject in its function `make`; without arguments, all of them run. The
pictures are kept in the repository, so only those who change them need Debian's python3-pil."""
import importlib
import pkgutil
import sys

sys.dont_write_bytecode = True
import pictures

known = [module.name for module in pkgutil.iter_modules(pictures.__path__)]
for name in sys.argv[1:] or known:
    if name not in known:
        sys.exit(f"no module {name}; there are: {', '.join(known)}")
    importlib.import_module(f"pictures.{name}").make()
