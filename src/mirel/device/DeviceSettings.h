#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "xml/Document.h"

// The device's element "Settings" of an initialisation document, taken apart.
struct MirelSettings {
  std::string synchronisation;                 // the element that every camera gets
  std::uint32_t cameraPeriod_us = 0;           // from the same element
  xml::Cursor externalSynchronisation;         // inside that element, for as long as the document lives
  std::vector<std::string> identities;         // of the cameras; their order is that of the channels
  std::map<std::string, std::string> cameras;  // each camera's element, by identity

  // What is missing or wrong is marked in the document.
  int Read(xml::Cursor top);

 private:
  int ReadCamera(const xml::Cursor& element);
};
