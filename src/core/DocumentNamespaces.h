#pragma once

// The namespaces by which the server and its clients know each other's documents.
inline constexpr char initialisationNamespace[] = "http://www.halden.example/acq/par/v1.0/initialisation";
inline constexpr char enumerationNamespace[] = "http://www.halden.example/acq/par/v1.0/enumeration";
inline constexpr char descriptionNamespace[] = "http://www.halden.example/acq/par/v1.0/description";

inline constexpr char containerNamespace[] = "http://www.halden.example/stor/v1.0/vscontainer";  // calibration files

// Older clients still send this one.
inline constexpr char formerInitialisationNamespace[] = "http://www.halden-systems.example/acq/par/v1.0/initialisation";
