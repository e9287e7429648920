#pragma once

#include <string>

#include "xml/Document.h"

// Debug pictures of the running system. An object writes itself into the element on which the cursor stands:
//
//   int ZActionQueue::Dump(xml::Cursor element) const {
//     xml::Cursor inside = BeginDump(element, "ZActionQueue", this);
//     inside.Add("size", m_actions.size());
//     return 0;
//   }

std::string AddressText(const void* object);

// Names the object's class and address, and enters the element.
xml::Cursor BeginDump(xml::Cursor element, const char* className, const void* object);
