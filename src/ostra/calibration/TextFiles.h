#pragma once

#include <fstream>
#include <optional>
#include <string>

// Files for the tools that make and check calibrations. With a positive `report`, a failure is told on standard output.
namespace calibration {

inline int reportLevel = 0;  // what a tool that has no switch for it passes as `report`

struct PathParts {
  std::optional<std::string> drive{}, directory{}, name{}, extension{};  // "C:", "grids/", "OSC-12345", ".grd"
};
std::string ReplacePathParts(std::string path, const PathParts& parts);

bool OpenForReading(std::ifstream& file, const std::string& name, int report);
bool OpenForWriting(std::ofstream& file, const std::string& name, int report);
bool FinishReading(std::ifstream& file, const std::string& name, int report);  // shows where a text was wrong

bool Exists(const std::string& name, int report);
bool FindOnSearchPath(std::string& name, const std::string& directories, int report);  // separated by ";"

}  // namespace calibration
