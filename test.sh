#!/bin/sh
# Installs what is missing, builds everything and runs all tests. Arguments go to ctest: ./test.sh -R core
# With --sanitize as the first argument, the sanitizers look for wrong uses of memory. That takes three times as long.
set -eu
cd "$(dirname "$0")"
preset=release
if [ "${1:-}" = --sanitize ]; then
  preset=sanitize
  shift
fi
tools/install-packages
tools/build $preset
exec ctest --test-dir build/$preset --output-on-failure --parallel "$(nproc)" "$@"
