#pragma once

#include <array>
#include <cstdint>
#include <string>

// What the server writes about its devices, and what a client writes to set cameras up.
namespace peers::texts {

inline const std::string ostraDriver = "Z-Network driver", mirelDriver = "Z-Series Mirel driver";
inline const std::string probeDriver = "Probe feedback driver";

std::string Element(const std::string& name, const std::string& inside);

// Of a description, and of the notifications that follow it.
std::string Controller(const std::string& identity, const std::string& address, const std::string& cameras = {});
std::string Camera(const std::string& identity);
std::string Probe(const std::string& identity, const std::string& probeClass, const std::string& address, int tip = 1);
std::string MirelCamera(const std::string& identity, int connector);
std::string MirelController(const std::string& serial);  // a feedback device
std::string FeedbackDevice(const std::string& driver, const std::string& devices);
std::string InputDevice(const std::string& driver, const std::string& devices);
std::string Description(const std::string& feedbackDevices = {}, const std::string& inputDevices = {});

// Of an initialisation. The settings of a camera stand in an unusual order, which the server takes too.
std::string CameraSettings(const std::string& identity, const std::array<std::int64_t, 5>& markersOnPorts);
std::string MirelCameraSettings(const std::string& identity, const std::string& markersOnPorts = "[3, 0]");
std::string OstraInput(const std::string& cameras);
std::string MirelInput(const std::string& cameras);
std::string Initialisation(const std::string& inputDevices);

}  // namespace peers::texts
