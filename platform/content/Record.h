#pragma once

#include <string>

namespace platform {

// Authored data from the content folder. The class lists its fields by
//     static void Describe(Fields<GravelData>& f) { f("dirtAmount", &GravelData::dirtAmount).AtLeast(0); }
// and is made known by Content::AddType. A record from a file never moves, so its address may stand for it. What isn't
// listed is run-time state and starts empty. Records made at run time are ordinary objects held by std::shared_ptr.
struct Record {
    virtual ~Record();

    // The references of the whole set stand.
    virtual void OnLoaded() {}

    std::string Name; // of the file, without extension
};

} // namespace platform
