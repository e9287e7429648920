#pragma once

#include <wx/bmpbndl.h>
#include <wx/icon.h>

namespace gui {

// The pictures of all programs. They are drawn, not stored, so that they are sharp at any size.
enum class Picture {
  // Programs, and their maker.
  Tarn,
  Plumb,
  PlumbClassic,
  Oriel,
  TarnError,
  Timewright,
  CorvexLogo,
  HaldenLogo,
  OstraLogo,
  // Devices.
  OstraController,
  OstraCamera,
  WandPort,
  NoWandPort,
  TesselProbePort,
  StandardPort,
  SmartPort,
  MirelCamera,
  RLMirel,
  MirelController,
  Marker,
  // Of the axes of a scene.
  LetterX,
  LetterY,
  LetterZ,
  // Controls.
  Init,
  Start,
  Stop,
  Acknowledge,
  Close,
  Link,
  TreeView,
  OutputView,
};

// Icons are square; a logo is as wide as its height makes it.
wxBitmapBundle Draw(Picture picture, int height = 16);
wxIcon ProgramIcon(Picture picture);  // for the title of a window, and the desktop's list of them

// For the tray. How many controllers and cameras are there, each from 0 to 4: two digits that can be read at 16 pixels.
wxBitmapBundle StatusIcon(int controllers, int cameras);

}  // namespace gui
