#pragma once

#include "core/persistence/files/FileLock.h"
#include "platform/content/Json.h"

#include <string>

namespace kt7 {

class IFileLayer;

// A list in a JSON file that several programs change. Whoever wants to change it has it for himself until this goes.
class SharedListFile {
public:
    using List = platform::Json::List;

    // As it is now; empty without the file. Throws if that holds anything else.
    static List Read(IFileLayer& files, const std::string& path);

    SharedListFile(IFileLayer& files, const std::string& path) : files_(files), path_(path), lock_(path + ".lock") {}

    List Read() const { return Read(files_, path_); }
    void Write(List list);

private:
    IFileLayer& files_;
    const std::string path_;
    const FileLock lock_;
};

} // namespace kt7
