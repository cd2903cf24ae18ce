#pragma once

#include <gtest/gtest.h>

#include <cstdint>
#include <fstream>
#include <map>
#include <string>

namespace tests {

// Hashes of generated shapes, by kind
using Shapes = std::map<std::string, uint64_t>;

// Expects that all kinds in tests/shapes/GROUP.txt have kept their shapes, since players own them. Adds a line for each
// new kind to that file.
inline void ExpectKnownShapes(const std::string& group, const Shapes& shapes) {
    const std::string path = SOURCE_FOLDER "/tests/shapes/" + group + ".txt";
    Shapes known;
    std::ifstream lines(path);
    std::string kind;
    for (uint64_t hash = 0; lines >> kind >> hash;) known[kind] = hash;
    for (const auto& [name, hash] : known) {
        const auto now = shapes.find(name);
        if (now != shapes.end() && now->second == hash) continue;
        ADD_FAILURE() << name << (now == shapes.end() ? " is gone from" : " has another shape in")
                      << " the tanks of all players. If you want that, delete its line in " << path
                      << ": the next run of this test writes a new one.";
    }
    const size_t count = known.size();
    known.insert(shapes.begin(), shapes.end());
    if (known.size() == count) return;
    std::ofstream file(path);
    for (const auto& [name, hash] : known) file << name << ' ' << hash << '\n';
}

} // namespace tests
