#include "core/persistence/files/SharedListFile.h"

#include "core/persistence/files/FileLayer.h"
#include "core/results/Failures.h"

namespace kt7 {

using platform::Json;

SharedListFile::List SharedListFile::Read(IFileLayer& files, const std::string& path) {
    if (!files.Exists(path)) return {};
    const Bytes bytes = files.Read(path);
    Json list = Json::Parse({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
    if (!list.AsList()) throw InvalidPersistedDataException::Invalid();
    return std::move(*list.AsList());
}

void SharedListFile::Write(List list) {
    const std::string text = Json(std::move(list)).Text();
    ReplaceFile(files_, path_, {reinterpret_cast<const uint8_t*>(text.data()), text.size()});
}

} // namespace kt7
