#pragma once

#include <string_view>
#include <typeinfo>

namespace kt7 {

// One line each to the engine's log: "KT7 kt7.Creature(03:04:05.678 PM): message". From any thread. Nothing but errors
// is logged so far.
class Logging {
public:
    static void Log(const std::type_info& theType, std::string_view message);
    static void LogError(const std::type_info& theType, std::string_view message);
    // Only while DebugInfo is set.
    static void Info(const std::type_info& theType, std::string_view message);

    template <class T>
    static void Log(const T& theClass, std::string_view message) {
        Log(typeid(theClass), message);
    }
    template <class T>
    static void LogError(const T& theClass, std::string_view message) {
        LogError(typeid(theClass), message);
    }
    template <class T>
    static void Info(const T& theClass, std::string_view message) {
        Info(typeid(theClass), message);
    }

    static constexpr bool DebugInfo = false;
    static constexpr std::string_view TAG = "KT7 ";
};

} // namespace kt7
