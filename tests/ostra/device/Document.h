#pragma once

#include <string>
#include <vector>

#include "core/DocumentNamespaces.h"
#include "platform/Files.h"
#include "support/Program.h"

inline std::string Replaced(std::string text, const std::string& old, const std::string& replacement) {
  return text.replace(text.find(old), old.size(), replacement);  // throws when it is not there
}

// The first element of this name, with its tags.
inline std::string ElementOf(const std::string& text, const std::string& name) {
  const std::size_t begin = text.find("<" + name + ">"), end = text.find("</" + name + ">");
  return text.substr(begin, end + name.size() + 3 - begin);
}

inline std::string Element(const std::string& name, const std::string& content) {
  return "<" + name + ">" + content + "</" + name + ">";
}

inline std::string WithContent(const std::string& text, const std::string& name, const std::string& content) {
  return Replaced(text, ElementOf(text, name), Element(name, content));
}

inline std::string ExampleDocument() {
  std::string text;
  platform::ReadFile(Installed("examples/RigidBody.xml"), text);
  return text;
}

// The example with other cameras. Group 0 holds the time stamp, then all positions; no cycle of any group is left out.
// Temperatures warn from 45 degrees on, and fail from 60.
struct OstraDocument {
  std::vector<int> cameras{1};  // the numbers of simulated ones; the first is the master
  int markers = 2;              // of each
  int period_us = 10000;
  std::string filtering{};  // the content of that element
  std::string outputSettings = "<DiagnosticCyclePeriod>0</DiagnosticCyclePeriod>";

  std::string Text() const {
    std::string text = ExampleDocument();
    text = Replaced(text, ElementOf(text, "Camera"), GetCameras(ElementOf(text, "Camera")));
    std::string inputs, outputs, channels;
    for (std::size_t i = 0; i <= cameras.size() * markers; ++i) {
      const std::string nr = std::to_string(i);
      inputs += "<InputChannel id='in" + nr + "' device='cameras' nr='" + nr + "'/>";
      outputs += "<OutputChannel id='out" + nr + "' device='client' nr='" + nr + "'><Source ref='in" + nr +
                 "'/></OutputChannel>";
      channels += Element("Channel", Element("Number", nr) + Element("DataType", i == 0 ? "1D" : "3D"));
    }
    text = Replaced(text, ElementOf(text, "ChannelGroup"), outputSettings + Element("ChannelGroup", channels));
    return WithContent(
        text, "Engine",
        "<Path>unbuffered</Path>" + Element("InputChannelGroup", inputs) + Element("OutputChannelGroup", outputs));
  }

 private:
  std::string GetCameras(std::string camera) const {
    camera =
        WithContent(WithContent(camera, "CyclePeriod", std::to_string(period_us)), "cell0", std::to_string(markers));
    std::string all;
    for (const int number : cameras) {
      all += WithContent(camera, "Identity", "OSC-SIM0" + std::to_string(number));
      camera = WithContent(camera, "MeasureMode", "0");
    }
    return filtering.empty() ? all : all + Element("Filtering", filtering);
  }
};
