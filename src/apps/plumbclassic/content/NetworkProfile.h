#pragma once

#include <map>
#include <memory>
#include <string>

#include "legacy/tree/ControllerData.h"

namespace classic {

// The names of devices that the user has renamed, by their serial numbers: a device keeps its name wherever it is
// connected.
class ZNetworkProfile : public Registered<ZNetworkProfile, 558, "ZNetworkProfile"> {
 public:
  // A controller's profile is a controller that stands alone, and is used for nothing but its names. Null for none.
  legacy::ZOstraControllerData* GetControllerProfile(const std::string& serialNumber);
  std::string* GetCameraName(const std::string& serialNumber);

  // An entry that is there stays as it is.
  legacy::ZOstraControllerData* AddControllerProfile(const legacy::ZOstraControllerData& controller);
  void AddCameraName(const legacy::ZOstraCameraData& camera);

  void Load(const std::string& path);  // a file that is missing or damaged leaves it empty
  void Save(const std::string& path);
  int ReadObject(ZArchive& archive) override;
  int WriteObject(ZArchive& archive) override;

 private:
  std::map<std::string, std::unique_ptr<legacy::ZOstraControllerData>> m_controllers;
  std::map<std::string, std::string> m_cameraNames;
};

}  // namespace classic
