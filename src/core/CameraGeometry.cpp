/*
 * Constructs the pair of camera numbers, logging it under the class id that the catalogue ties to
 * a name.
 */
#include "core/CameraGeometry.h"

#include "foundation/Logger.h"

namespace {

constexpr TraceNames names[] = {{OstraCameraGeometry::classId, "OstraCameraGeometry"}};

}  // namespace

extern const Catalogue cameraGeometryCatalogue{cameraGeometryError, names};

OstraCameraGeometry::OstraCameraGeometry(double baseline, double tilt) : h(baseline), tgAlpha(tilt) {
  LogConstruction(classId, this);
}
