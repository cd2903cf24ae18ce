#!/bin/sh
# rules.sh BUILD_FOLDER COMPILER: checks the rules for the source code. No include leaves its layer by "../", and layers
# can't include higher ones. Saved enumerations are written without a cast. Sources that are compiled as one unit don't
# use one name for two things.
set -u
build=$1 compiler=$2
cd "$(dirname "$0")/../.." || exit 2
failed=0

climbing=$(grep -rnE '#include *"[^"]*\.\./' --include='*.h' --include='*.cpp' platform core contracts game engine gfx ui services app tests bench)
if [ -n "$climbing" ]; then
  echo "Includes with '..':"; echo "$climbing"; failed=1
fi

probe() {   # probe "VISIBLE LAYERS" HEADER: succeeds if the header compiles when only these layers can be included
  flags=
  for layer in $1; do flags="$flags -I$build/include/$layer"; done
  # shellcheck disable=SC2086
  printf '#include "%s"\n' "$2" | (cd "$build/include" && $compiler -std=c++20 -fsyntax-only -x c++ $flags - 2>/dev/null)
}
probe "platform" platform/base/Log.h || { echo "a layer can't see its own headers"; failed=1; }
if probe "platform" core/base/Shared.h; then echo "platform/ sees core/"; failed=1; fi

# Only enumerations that are declared with SAVED_ENUM can be written without a cast. The numbers of others may change,
# and saves would then be read wrongly.
casts=$(grep -rnE 'Write(Byte|UShort|Int|UInt|Long)OrThrow\(static_cast' core contracts game engine gfx ui services |
  grep -vE 'size\(\)|SavedNumber')
if [ -n "$casts" ]; then
  echo "Enumerations are written as they are, without a cast:"; echo "$casts"; failed=1
fi

names=$(awk -f tests/repository/names.awk "$build/pieces.txt")
if [ -n "$names" ]; then
  echo "One name for two things in one folder, or in one that compiles with it:"; echo "$names"; failed=1
fi
exit $failed
