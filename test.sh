#!/bin/sh
# Installs what is missing, builds everything with the sanitizers and runs all tests. Arguments go to ctest: ./test.sh -R core
set -eu
here=$(cd "$(dirname "$0")" && pwd)
"$here/tools/install-packages"
cd "$here"
[ -e build/test/build.ninja ] || cmake --preset test
cmake --build build/test
exec ctest --test-dir build/test --output-on-failure --parallel "$(nproc)" "$@"
