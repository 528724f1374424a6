#pragma once
#include <cstdint>
#include <string>

namespace Lumo {

std::string InDataFolder(const std::string& name);  // an absolute name stays as it is
std::string NumberedDemoFile(const std::string& prefix, int64_t number);
// The highest number among the demos in the data folder, or 0. With `deleteOldest`, the oldest goes once there are
// `keep` of them.
int GetLastDemoFileNum(const std::string& prefix, int keep, bool deleteOldest);

}
