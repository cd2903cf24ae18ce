#!/bin/sh
# Installs what is missing, builds everything with the sanitizers and runs all tests. Arguments go to ctest: ./test.sh -R core
set -eu
cd "$(dirname "$0")"
tools/install-packages
tools/build test
exec ctest --test-dir build/test --output-on-failure --parallel "$(nproc)" "$@"
