#pragma once

#include "archive/Settings.h"
#include "foundation/Catalogue.h"

inline constexpr struct CameraGeometryErrors {
  ErrorRow reading{1340200, Cascade, "OstraCameraGeometry::ReadObject() \n\t Error: (OSTRACAMERAGEOMETRY_READOBJECT)"};
  ErrorRow writing{1340201, Cascade,
                   "OstraCameraGeometry::WriteObject() \n\t Error: (OSTRACAMERAGEOMETRY_WRITEOBJECT)"};
} cameraGeometryError;

// Two numbers that a calibration file tells of the camera it belongs to.
struct OstraCameraGeometry : Settings<OstraCameraGeometry, 13402, "OstraCameraGeometry"> {
  explicit OstraCameraGeometry(double baseline = 0, double tilt = 0);

  double h;        // between the outer line sensors
  double tgAlpha;  // the tangent of their tilt

  static constexpr SettingsErrors errors{cameraGeometryError.reading, cameraGeometryError.writing};
  static void Members(auto& io) {
    io("h", &Self::h);
    io("tgAlpha", &Self::tgAlpha);
  }
};
