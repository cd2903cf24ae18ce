#pragma once

#include "services/device/IMeasuring.h"

#include <filesystem>
#include <map>
#include <string>

namespace kt7 {

// Replaces the measuring service for local tests: appends events to measured.jsonl in a folder, one per line.
class LocalMeasuring final : public IMeasuring {
public:
    explicit LocalMeasuring(const std::string& folder) : file_(std::filesystem::path(folder) / "measured.jsonl") {}
    ~LocalMeasuring() override;

    void Start(const Action<>& onReady) override;
    void SetProperty(const std::string& name, const std::string& value) override { properties_[name] = value; }
    void Log(const MeasuredEvent& event) override;
    void ReportFailure(const std::string& text) override;
    void Forget() override;

private:
    const std::filesystem::path file_;
    std::string id_;
    std::map<std::string, std::string> properties_;
};

} // namespace kt7
